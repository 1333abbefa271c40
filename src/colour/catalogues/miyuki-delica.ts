import { beadsFromRows } from './bead-rows'

/** Miyuki Delica: code, colour and name, in the order of the codes. */
export const miyukiDelica = beadsFromRows(
  'Miyuki',
  `
DB0001 31323A Gunmetal
DB0002 1A2129 Blue Iris
DB0003 171C19 Metallic Green Iris
DB0004 18171C Metallic Purple Iris
DB0005 202831 Opaque Black AB
DB0006 29313A Metallic Gunmetal Iris
DB0007 221A12 Metallic Brown Iris
DB0010 080808 Opaque Black
DB0011 32301B Metallic Olive
DB0012 391A1A Metallic Dark Raspberry
DB0021 625955 Nickel Plated
DB0022 412F20 Metallic Bronze
DB0022l 6D4A2F Metallic Light Bronze
DB0023 443630 Metallic Bronze AB
DB0024 4C4A39 Metallic Green AB
DB0025 27313D Metallic Blue Iris
DB0026 3B3937 Metallic Dark Steel Luster
DB0027 2D403B Metallic Teal Luster
DB0029 635447 Nickel Plated Medium Bronze Iris
DB0031 C69041 24kt Gold Plated
DB0033 AA763E 24kt Gold Lined Crystal
DB0034 A17D50 24kt Light Gold Plated
DB0035 ABA08E Galvanized Silver
DB0037 835E54 Copper Lined Crystal
DB0038 7D7674 Palladium Plated
DB0040 895549 Bright Copper Plated
DB0041 E6E0DE Silver Lined Crystal
DB0042 B27D3B Silver Lined Gold
DB0043 AC250F Silver Lined Red
DB0044 57879F Silver Lined Aqua
DB0045 C65F09 Silver Lined Orange
DB0046 215F2C Silver Lined Green
DB0047 282471 Silver Lined Cobalt
DB0048 55534E Silver Lined Grey
DB0050 F1F1F9 Transparent Crystal Luster
DB0051 EAEBF5 Transparent Crystal AB
DB0052 EFD8C9 Lined Pale Peach AB
DB0053 F2D07E Lined Soft Yellow AB
DB0054 BC7B69 Lined Peach AB
DB0055 E7D1E2 Lined Pale Pink AB
DB0056 6B4866 Lined Magenta AB
DB0057 4DA0C5 Lined Sky Blue AB
DB0058 3F6A82 Lined Slate Blue AB
DB0059 4C4D61 Lined Light Violet AB
DB0060 45706A Lined Light Green AB
DB0061 49312F Lined Wine Luster
DB0062 8D2B36 Lined Strawberry Luster
DB0063 303D9B Lined Blue Violet AB
DB0064 645953 Lined Smoke Luster
DB0065 855213 Lined Topaz Luster
DB0066 DFDBD8 Lined White AB
DB0067 D79579 Lined Peach Luster
DB0068 DA8572 Lined Dark Peach Luster
DB0069 A37C6B Lined Beige Luster
DB0070 D77177 Lined Rose Pink Luster
DB0071 E0CDDE Lined Crystal Pink AB
DB0072 B17395 Lined Pale Lilac Luster
DB0073 813C87 Lined Lilac Luster
DB0074 943872 Lined Medium Fuchsia Luster
DB0075 C7455C Lined Light Cranberry AB
DB0076 2D8DCF Lined Azure Blue AB
DB0077 1E61A6 Lined Blue AB
DB0078 9AC7D3 Lined Aqua Mist Luster
DB0079 3C9398 Lined Aqua Luster
DB0080 A09BAF Lined Pale Lavender Luster
DB0081 61666B Lined Dark Grey Luster
DB0082 E2D9E2 Lined Light Pink AB
DB0083 AFD3DE Lined Light Blue AB
DB0084 60797D Lined Light Seafoam AB
DB0085 344A5C Lined Aqua Blue AB
DB0086 3E4656 Lined Dark Blue AB
DB0087 4D3C35 Lined Purple Topaz AB
DB0088 764840 Lined Dark Topaz AB
DB0089 4F4C42 Lined Amber Olive AB
DB0091 644A4A Lined Topaz Rose AB
DB0098 BC2733 Transparent Strawberry Luster
DB0099 C48754 Transparent Light Topaz Luster
DB0100 C08450 Transparent Light Amber AB
DB0101 AE7955 Transparent Light Topaz Glazed Luster
DB0102 754E37 Transparent Light Brown Gold Luster
DB0103 633D3F Transparent Red Gold Luster AB
DB0104 4B3237 Transparent Raspberry Gold Luster AB
DB0105 472121 Transparent Red Gold Luster
DB0106 D1817C Transparent Pink Glazed Luster
DB0107 6F6D6F Transparent Grey Gold Luster AB
DB0108 5E3C3D Transparent Amethyst Gold Luster
DB0109 DDCEAE Transparent Light Golden Crystal Glazed Luster AB
DB0110 84929D Transparent Light Aqua Glazed Luster AB
DB0111 4E5660 Transparent Light Blue Glazed Luster AB
DB0112 446C6D Transparent Light Aqua Green Glazed Luster
DB0113 236492 Transparent Blue Glazed Luster
DB0114 7E7C7A Transparent Grey Gold Luster
DB0115 6B492E Transparent Golden Rose Gold Luster
DB0116 571F19 Transparent Garnet Gold Luster
DB0117 4D3642 Transparent Violet Gold Luster
DB0118 7F5028 Transparent Sunflower Gold Luster
DB0119 884E20 Transparent Yellow Gold Luster
DB0120 56282A Transparent Irish Rose Gold Luster
DB0121 6A4226 Transparent Topaz Gold Luster
DB0122 4C443E Transparent Topaz Gold Luster AB
DB0123 4A3C30 Transparent Brown Gold Luster
DB0124 82753E Transparent Olive Gold Luster
DB0125 38453A Transparent Emerald Gold Luster AB
DB0126 614A43 Transparent Cinnamon Gold Luster AB
DB0127 564E4A Transparent Olive Gold Luster AB
DB0128 4F4150 Transparent Plum Gold Luster AB
DB0129 5D4146 Transparent Pink Topaz Gold Luster
DB0131 484233 Opaque Moss Green Gold Luster
DB0132 525564 Opaque Dark Grey Gold Luster
DB0133 716436 Opaque Olive Gold Luster AB
DB0134 4E5462 Opaque Dark Grey Gold Luster AB
DB0135 42395D Opaque Midnight Purple Gold Luster AB
DB0141 E5E3ED Transparent Crystal
DB0144 653413 Silver Lined Amber
DB0145 BEA61B Silver Lined Yellow
DB0146 705153 Silver Lined Lilac
DB0147 919329 Silver Lined Chartreuse
DB0148 143D22 Silver Lined Emerald
DB0149 185374 Silver Lined Capri Blue
DB0150 422C1E Silver Lined Brown
DB0151 EA5D1D Transparent Orange AB
DB0152 1C6745 Transparent Green AB
DB0157 F0CCA3 Opaque Rich Cream AB
DB0158 9C7F8E Opaque Lilac AB
DB0159 D9252F Opaque Red AB
DB0160 F0DF0F Opaque Yellow AB
DB0161 EE562C Opaque Orange AB
DB0162 A11634 Opaque Dark Red AB
DB0163 50874E Opaque Green AB
DB0164 48A9D7 Opaque Light Blue AB
DB0165 292985 Opaque Cobalt AB
DB0166 3B9A9B Opaque Turquoise AB
DB0167 6478CD Opaque Periwinkle AB
DB0168 6D6D6E Opaque Grey AB
DB0169 A2B55A Opaque Lime AB
DB0170 633D31 Transparent Amber AB
DB0171 DDB433 Transparent Yellow AB
DB0172 AB1C35 Transparent Strawberry AB
DB0173 725B6D Transparent Lilac AB
DB0174 9AAE45 Transparent Peridot AB
DB0175 17493E Transparent Dark Green AB
DB0176 4B96D7 Transparent Blue Sea AB
DB0177 105B8F Transparent Capri AB
DB0178 2C2E8F Transparent Cobalt AB
DB0179 525D68 Transparent Grey AB
DB0180 463B3E Transparent Brown AB
DB0181 7D4B29 Copper Lined Light Bronze
DB0182 283B21 Copper Lined Jade
DB0183 272647 Copper Lined Royal Blue
DB0184 463935 Copper Lined Bronze
DB0191 9B7C78 Copper Lined Opal
DB0200 F1EEF4 Opaque White
DB0201 EEEBEF Opaque White Luster
DB0202 EEEAED Opaque White AB
DB0203 E9D8C1 Opaque Eggshell Glazed Luster
DB0204 DFB999 Opaque Light Tan Glazed Luster
DB0205 D8AD8A Opaque Tan Glazed Luster
DB0206 F2A898 Opaque Pink Glazed Luster
DB0207 ED9A8B Opaque Peachy Coral Gold Luster AB
DB0208 D29F82 Opaque Tan Gold Luster
DB0209 B6BBC9 Opaque Light Grey Blue Glazed Luster
DB0210 BF8CA1 Opaque Old Rose Glazed Luster
DB0211 D5CBC0 Opaque Alabaster Glazed Luster
DB0214 AA0E25 Opaque Red Luster
DB0215 4FA7CE Opaque Sky Blue Luster
DB0216 242283 Opaque Blue Luster
DB0217 559BB0 Opaque Light Aqua Glazed Luster
DB0218 4D92B0 Opaque Light Blue Glazed Luster
DB0220 E5E1E5 Opal White
DB0221 C7BFBB Silver Lined Opal
DB0222 E4E1E3 Opal White AB
DB0223 BAB3B0 Silver Lined White Opal AB
DB0230 BC9068 24kt Gold Lined Opal Cream
DB0231 D8D7E2 Ceylon White
DB0232 EEDD89 Ceylon Yellow
DB0233 FAB856 Ceylon Butterscotch
DB0234 F0BBBF Ceylon Baby Pink
DB0235 EB7362 Ceylon Coral
DB0236 DB6F83 Ceylon Watermelon
DB0237 85C6A2 Ceylon Limeade
DB0238 178B83 Ceylon Aqua Green
DB0239 73C7E7 Ceylon Pastel Blue
DB0240 4D74D5 Ceylon Periwinkle
DB0241 A49AB6 Ceylon Lavender
DB0242 74798E Ceylon Grey
DB0243 52629D Ceylon Blue
DB0244 F9B9D6 Ceylon Pink
DB0245 FEA6D1 Ceylon Dark Pink
DB0246 FF92C2 Ceylon Cotton Candy Pink
DB0247 D061B7 Ceylon Fuchsia
DB0248 D999DB Ceylon Lilac
DB0249 816BB7 Ceylon Light Purple
DB0250 635A86 Ceylon Purple
DB0251 838181 Opaque Grey Gold Luster AB
DB0252 9A9B9F Opaque Grey Gold Luster
DB0253 976785 Opaque Pink Mauve Gold Luster
DB0254 4D453E Opaque Bronze Gold Luster
DB0256 9D807D Ceylon Dusty Rose
DB0257 98A5CC Ceylon Sky Blue
DB0261 C3B6A5 Opaque Newsprint Glazed Luster
DB0262 A6A84F Opaque Lime Glazed Luster
DB0263 717653 Opaque Aloe Glazed Luster
DB0264 48666B Opaque Teal Glazed Luster
DB0265 7D6074 Opaque Wild Mulberry Glazed Luster
DB0266 677799 Opaque Lapis Glazed Luster
DB0267 56627F Opaque Dark Lapis Glazed Luster
DB0268 5D5C5D Opaque Slate Glazed Luster
DB0271 85827F Lined Crystal Silver Luster
DB0272 9C692A Lined Light Amber Luster
DB0273 414432 Lined Amber Green Luster
DB0274 3E702F Lined Light Kelly Green Luster
DB0275 163737 Lined Forest Green Luster
DB0276 29414D Lined Teal AB
DB0277 292250 Lined Cobalt Luster
DB0278 3B384C Lined Dark Navy Blue Luster
DB0279 3F3942 Lined Maroon Luster
DB0280 6A3237 Lined Dark Plum Luster
DB0281 6E2F68 Lined Medium Plum Luster
DB0282 6A3233 Lined Amber Red Luster
DB0283 7F4248 Lined Amber Dark Red Luster
DB0284 44457E Lined Blue Purple Luster
DB0285 2D3E7B Lined Blue Luster
DB0286 2E3D49 Lined Midnight Blue Luster
DB0287 614637 Lined Dark Amber Luster
DB0288 7F6547 Lined Light Brown Luster
DB0295 851F20 Lined Red Luster
DB0296 3F2229 Lined Red Cranberry Luster
DB0297 3C2729 Lined Ruby Garnet Luster
DB0301 525764 Matte Metallic Dark Blue Grey Luster
DB0306 505055 Matte Opaque Charcoal Glazed Luster
DB0307 605E5D Matte Metallic Grey Luster
DB0310 272726 Matte Opaque Black
DB0311 403933 Matte Metallic Olive
DB0312 4C3E48 Matte Metallic Dark Raspberry
DB0321 79716E Matte Nickel Plated Silver
DB0322 63503E Matte Metallic Bronze
DB0322l 604530 Matte Metallic Light Bronze
DB0323 443E4A Matte Metallic Purple Iris
DB0324 5C5F55 Matte Metallic Green
DB0325 3C4552 Matte Metallic Blue AB
DB0327 3F453B Matte Metallic Dark Green
DB0331 C59A6A Matte 24kt Gold Plated
DB0334 AE8F71 Matte 24kt Light Gold Plated
DB0335 C6B9A5 Matte Galvanized Silver
DB0338 8E8788 Matte Palladium Plated
DB0340 895E56 Matte Copper Plated
DB0351 EDE9EE Matte Opaque Chalk White AB
DB0352 EADDC5 Matte Opaque Eggshell Glazed Luster
DB0353 E0BCA0 Matte Opaque Tan Glazed Luster
DB0354 DAB0A2 Matte Opaque Pale Rose Glazed Luster
DB0355 B48A9D Matte Opaque Rose Glazed Luster
DB0356 AC9EB2 Matte Opaque Lavender Glazed Luster
DB0357 C1C1CD Matte Opaque Pale Grey Glazed Luster
DB0361 4C4F98 Matte Opaque Cobalt Luster
DB0362 B93957 Matte Opaque Red Luster
DB0371 88784E Matte Opaque Olive Gold Luster
DB0372 7C7758 Matte Opaque Light Yellow Green Gold Luster AB
DB0373 596B64 Matte Opaque Leaf Green Gold Luster AB
DB0374 78928E Matte Opaque Sea Foam Glazed Luster
DB0375 65959F Matte Opaque Aqua Blue Glazed Luster
DB0376 64738B Matte Opaque Light Grey Blue Gold Luster AB
DB0377 464B73 Matte Opaque Dark Grey Blue Glazed Luster
DB0378 893333 Matte Opaque Dark Maroon Glazed Luster
DB0379 997A80 Matte Opaque Light Purple Gold Luster
DB0380 604E4B Matte Transparent Bronze Glazed Luster AB
DB0381 6F7C90 Matte Transparent Grey Fog Glazed Luster
DB0382 BC9B69 Matte Transparent Corn Silk Glazed Luster
DB0383 8C887B Matte Transparent Linen Glazed Luster
DB0384 504436 Matte Transparent Dark Smoke Topaz Glazed Luster
DB0385 63827E Matte Transparent Sea Glass Green Glazed Luster
DB0386 4A424F Matte Transparent Shy Violet Glazed Luster
DB0387 434D54 Matte Transparent Blue Print Glazed Luster
DB0388 C0B198 Matte Opaque Bone Glazed Luster
DB0389 C59877 Matte Opaque Light Praline Glazed Luster
DB0390 857454 Matte Opaque Khaki Glazed Luster
DB0391 696C4E Matte Opaque Asparagus Glazed Luster
DB0410 B1814F Galvanized Bright Gold Dyed
DB0411 B28167 Galvanized Light Gold Dyed
DB0412 AC9861 Galvanized Yellow Dyed
DB0413 7D8D6E Galvanized Light Green Dyed
DB0414 698A88 Galvanized Green Dyed
DB0415 6B8D87 Galvanized Turquoise Dyed
DB0416 63858B Galvanized Sea Foam Dyed
DB0417 A28A82 Galvanized Steel Dyed
DB0418 B68F8E Galvanized Blush Dyed
DB0419 967E8C Galvanized Light Rose Dyed
DB0420 B15D6E Galvanized Pink Dyed
DB0421 984D1D Galvanized Burnt Orange Dyed
DB0422 952280 Galvanized Fuchsia Dyed
DB0423 905254 Galvanized Cranberry Dyed
DB0424 B79B30 Galvanized Dark Yellow Dyed
DB0425 9B3584 Galvanized Hot Pink Dyed
DB0426 499480 Galvanized Dark Mint Green Dyed
DB0427 1F6E7C Galvanized Dark Aqua Dyed
DB0428 93444F Galvanized Raspberry Dyed
DB0429 95828E Galvanized Pale Lavender Dyed
DB0430 5B4275 Galvanized Purple Dyed
DB0431 732B7B Galvanized Magenta Dyed
DB0432 4B6A6D Galvanized Peacock Dyed
DB0433 B09074 Galvanized Champagne Dyed
DB0434 AA725A Galvanized Muscat Dyed
DB0435 B3777D Galvanized Pink Blush Dyed
DB0436 7E7260 Galvanized Pewter Dyed
DB0451 263642 Nickel Plated Midnight Teal Dyed
DB0452 4A4541 Nickel Plated Dark Grey Dyed
DB0453 353743 Nickel Plated Gunmetal Dyed
DB0454 5E484D Nickel Plated Smoky Amethyst Dyed
DB0455 483847 Nickel Plated Dark Plum Dyed
DB0456 504628 Nickel Plated Olive Dyed
DB0457 444542 Nickel Plated Grey Green Dyed
DB0458 28433F Nickel Plated Dark Teal Dyed
DB0459 1E3548 Nickel Plated Midnight Aqua Dyed
DB0460 4E3427 Nickel Plated Cinnamon Dyed
DB0461 4C2710 Nickel Plated Copper Dyed
DB0462 725755 Nickel Plated Dark Mauve Dyed
DB0463 491C43 Nickel Plated Dark Magenta Dyed
DB0464 3C2F44 Nickel Plated Dark Purple Dyed
DB0465 29363D Nickel Plated Midnight Blue Dyed
DB0501 966A32 24kt Rose Gold Plated AB
DB0505 7A4D2A 24kt Dark Gold Plated AB
DB0506 6B4631 24kt Dark Red Gold Plated AB
DB0507 846242 24kt Pink Gold Plated AB
DB0508 7A7157 24kt Green Gold Plated AB
DB0514 31475C Nickel Plated Dark Blue AB
DB0541 6C5C5C Palladium Plated Spectrum Gold AB
DB0542 54494E Palladium Plated Amethyst Gold AB
DB0543 4D4E66 Palladium Plated Violet Gold AB
DB0544 616C7A Palladium Plated Blue Gold AB
DB0545 616A6E Palladium Plated Silver Blue Gold AB
DB0546 807A6A Palladium Plated Silver Gold AB
DB0551 DAD8D3 Silver Plated
DB0551f D8D0CB Matte Silver Plated
DB0601 6C1A10 Silver Lined Orange Red Dyed
DB0602 890D11 Silver Lined Christmas Red Dyed
DB0603 681310 Silver Lined Red Dyed
DB0604 4B3C12 Silver Lined Olive Dyed
DB0605 0B462D Silver Lined Emerald Dyed
DB0606 2E312E Silver Lined Khaki Dyed
DB0607 1E4745 Silver Lined Bright Teal Dyed
DB0608 173B52 Silver Lined Blue Zircon Dyed
DB0609 2C1F36 Silver Lined Dark Purple Dyed
DB0610 361D61 Silver Lined Violet Dyed
DB0611 2F1D25 Silver Lined Wine Dyed
DB0612 412613 Silver Lined Smoked Topaz Dyed
DB0613 302C26 Silver Lined Dark Grey Dyed
DB0621 D2A777 Silver Lined Opal Butterscotch Dyed
DB0622 AC6556 Silver Lined Opal Dark Peach Dyed
DB0623 CEB564 Silver Lined Opal Pastel Yellow Dyed
DB0624 CC9E97 Silver Lined Opal Pastel Pink Dyed
DB0625 BF6E86 Silver Lined Opal Pink Dyed
DB0626 6BB1A7 Silver Lined Opal Light Aqua Dyed
DB0627 1F9E90 Silver Lined Opal Aqua Dyed
DB0628 6C9BAD Silver Lined Opal Baby Blue Dyed
DB0629 A186AE Silver Lined Opal Lavender Dyed
DB0630 7E7775 Silver Lined Opal Light Grey Dyed
DB0631 615B58 Silver Lined Opal Granite Grey Dyed
DB0635 FBFAFD Silk Satin White
DB0651 EE9407 Opaque Squash Dyed
DB0652 6F6F6F Opaque Grey Dyed
DB0653 A1650A Opaque Pumpkin Dyed
DB0654 790D19 Opaque Dark Red Dyed
DB0655 087C38 Opaque Green Dyed
DB0656 035F44 Opaque Dark Green Dyed
DB0657 554B32 Opaque Dark Olive Dyed
DB0658 03ABB9 Opaque Turquoise Dyed
DB0659 0385C5 Opaque Capri Blue Dyed
DB0660 755C89 Opaque Lavender Dyed
DB0661 555AB2 Opaque Bright Purple Dyed
DB0662 625467 Opaque Dark Purple Dyed
DB0663 2F4123 Opaque Forest Green Dyed
DB0664 9F6010 Opaque Golden Brown Luster Dyed
DB0670 F8F7FB Silk Satin White AB
DB0671 877152 Silk Satin Silver Lined Leopard Skin
DB0672 DED5B4 Silk Satin Cream Glazed Luster
DB0673 CEB39B Silk Satin Ivory Glazed Luster
DB0674 D6A882 Silk Satin Topaz Glazed Luster
DB0675 DDB8CC Silk Satin Pale Pink
DB0676 C5C4D1 Silk Satin Pale Grey
DB0677 ABB2C7 Silk Satin Pale Blue
DB0678 A77E8C Silk Satin Rose
DB0679 958F90 Silk Satin Grey
DB0680 9A8470 Silk Satin Silver Lined Leopard Skin AB
DB0681 B86310 Semi-Matte Silver Lined Orange Dyed
DB0682 B9521C Semi-Matte Silver Lined Dark Orange Dyed
DB0683 9B2B25 Semi-Matte Silver Lined Dark Ruby Dyed
DB0684 C3644B Semi-Matte Silver Lined Medium Rose Dyed
DB0685 995849 Semi-Matte Silver Lined Dark Rose Dyed
DB0686 947A4A Semi-Matte Silver Lined Light Topaz Dyed
DB0687 9D7D48 Semi-Matte Silver Lined Topaz Dyed
DB0688 24613F Semi-Matte Silver Lined Green Dyed
DB0689 53595C Semi-Matte Silver Lined Grey Green Dyed
DB0690 35493A Semi-Matte Silver Lined Dark Green Dyed
DB0691 4C8C9E Semi-Matte Silver Lined Aqua Mint Dyed
DB0692 4180A6 Semi-Matte Silver Lined Sky Blue Dyed
DB0693 2C3468 Semi-Matte Silver Lined Medium Blue Dyed
DB0694 5F659C Semi-Matte S/L Aqua Dyed
DB0695 564555 Semi-Matte Silver Lined Violet Dyed
DB0696 362D7A Semi-Matte Silver Lined Cobalt Dyed
DB0697 545755 Semi-Matte Silver Lined Grey Dyed
DB0702 C27A24 Transparent Light Topaz
DB0703 ED5B04 Transparent Orange
DB0704 B70405 Transparent Red
DB0705 074A19 Transparent Green
DB0706 147DCB Transparent Aqua
DB0707 190672 Transparent Cobalt
DB0708 3D4245 Transparent Grey
DB0709 4C1D0B Transparent Dark Amber
DB0710 DCB618 Transparent Yellow
DB0711 5D3C47 Transparent Lilac
DB0712 8FA10E Transparent Lime Green
DB0713 0E2F1C Transparent Emerald
DB0714 0B4678 Transparent Capri
DB0715 33241D Transparent Dark Brown
DB0721 F4E102 Opaque Yellow
DB0722 F85206 Opaque Orange
DB0723 BF0D1B Opaque Red
DB0724 4D8442 Opaque Pea Green
DB0725 53A9CF Opaque Light Blue
DB0726 211284 Opaque Cobalt
DB0727 E22A16 Opaque Coral
DB0728 9F8292 Opaque Lilac
DB0729 3A9EA0 Opaque Turquoise
DB0730 6075D1 Opaque Periwinkle
DB0731 747371 Opaque Grey
DB0732 EBD1AF Opaque Rich Cream
DB0733 A7B856 Opaque Lime Green
DB0734 371816 Opaque Dark Brown
DB0735 634C4D Opaque Mauve Brown
DB0741 EEEDF8 Matte Transparent Crystal
DB0742 CC8239 Matte Transparent Topaz
DB0743 E0C423 Matte Transparent Yellow
DB0744 F86E05 Matte Transparent Orange
DB0745 BC1921 Matte Transparent Red
DB0746 0E5E32 Matte Transparent Green
DB0747 3D8FD9 Matte Transparent Aqua
DB0748 2A1385 Matte Transparent Cobalt
DB0749 54595B Matte Transparent Grey
DB0751 F6E100 Matte Opaque Yellow
DB0752 FB4F0C Matte Opaque Orange
DB0753 C31020 Matte Opaque Red
DB0754 4C8542 Matte Opaque Pea Green
DB0755 42ACE1 Matte Opaque Light Blue
DB0756 2B2198 Matte Opaque Cobalt
DB0757 DA1416 Matte Opaque Red Coral
DB0758 997C8D Matte Opaque Lilac
DB0759 45A1AA Matte Opaque Turquoise
DB0760 6D80DA Matte Opaque Periwinkle
DB0761 787776 Matte Opaque Grey
DB0762 EDD7B9 Matte Opaque Rich Cream
DB0763 ABBF5F Matte Opaque Lime
DB0764 613624 Matte Transparent Dark Amber
DB0765 73535E Matte Transparent Lilac
DB0766 A4B12A Matte Transparent Peridot
DB0767 1A3D2B Matte Transparent Emerald
DB0768 0E5187 Matte Transparent Blue
DB0769 3C2D27 Matte Transparent Brown
DB0771 897857 Matte Transparent Sand Dyed
DB0772 614C45 Matte Transparent Mauve Grey Dyed
DB0773 6F3936 Matte Transparent Salmon Dyed
DB0774 8C0D11 Matte Transparent Red Dyed
DB0775 90072F Matte Transparent Fuchsia Dyed
DB0776 08432E Matte Transparent Emerald Dyed
DB0777 A7562E Matte Transparent Marmalade Dyed
DB0778 9C534F Matte Transparent Light Fuchsia Dyed
DB0779 A82E28 Matte Transparent Watermelon Dyed
DB0780 CF3959 Matte Transparent Raspberry Pink Dyed
DB0781 B45A33 Matte Transparent Light Marmalade Dyed
DB0782 3E2B3B Matte Transparent Dark Amethyst Dyed
DB0783 6747B9 Matte Transparent Bright Purple Dyed
DB0784 3A2934 Matte Transparent Eggplant Dyed
DB0785 32255C Matte Transparent Royal Purple Dyed
DB0786 017173 Matte Transparent Turquoise Dyed
DB0787 05569F Matte Transparent Aquamarine Dyed
DB0788 17444E Matte Transparent Dark Teal Dyed
DB0791 A4061B Matte Opaque Red Dyed
DB0792 597783 Matte Opaque Blue Grey Dyed
DB0793 02A0A8 Matte Opaque Turquoise Dyed
DB0794 874721 Matte Opaque Rusty Brown Dyed
DB0795 BB3D1B Matte Opaque Red Orange Dyed
DB0796 A13036 Matte Opaque Dark Red Dyed
DB0797 44583B Matte Opaque Dark Olive Dyed
DB0798 40819A Matte Opaque Dark Capri Dyed
DB0799 666689 Matte Opaque Dark Lavender Dyed
DB0800 A6738D Matte Opaque Deep Rose Dyed
DB0820 D1B0C2 Silk Satin Pale Rose
DB0821 F2BB9A Silk Satin Peach
DB0822 A59899 Silk Satin Taupe Grey
DB0823 F3DD8A Silk Satin Lemon Ice
DB0824 EDAA94 Silk Satin Coral
DB0825 EC978D Silk Satin Salmon
DB0826 A88781 Silk Satin Mauve
DB0827 8B7D7C Silk Satin Dark Taupe
DB0828 94B89D Silk Satin Mint
DB0829 92A093 Silk Satin Sage Green
DB0830 B2CEEB Silk Satin Light Sky Blue
DB0831 9AAAD7 Silk Satin Blue
DB0832 B5B9DA Silk Satin Pale Lavender Blue
DB0833 C5A2B6 Silk Satin Light Rose
DB0851 FBFAFF Matte Transparent Crystal AB
DB0852 D69A6D Matte Transparent Topaz AB
DB0853 7C5A5C Matte Transparent Amber AB
DB0854 E0C767 Matte Transparent Yellow AB
DB0855 F7784E Matte Transparent Orange AB
DB0856 D1495D Matte Transparent Berry AB
DB0857 897283 Matte Transparent Lilac AB
DB0858 477E66 Matte Transparent Green AB
DB0859 3E6160 Matte Transparent Dark Green AB
DB0860 ACBE66 Matte Transparent Peridot AB
DB0861 68A9E6 Matte Transparent Aqua AB
DB0862 3470A4 Matte Transparent Capri AB
DB0863 6C7481 Matte Transparent Grey AB
DB0864 4D4DA1 Matte Transparent Cobalt AB
DB0865 5A545D Matte Transparent Plum AB
DB0866 A46D5C Matte Transparent Dark Topaz AB
DB0867 8E485B Matte Transparent Ruby AB
DB0868 EAC6C8 Matte Transparent Pink Mist AB
DB0869 6C5B6D Matte Transparent Wine AB
DB0870 756E86 Matte Transparent Smoke Amethyst AB
DB0871 485164 Matte Opaque Black AB
DB0872 FA6857 Matte Opaque Bright Orange AB
DB0873 DC4E5E Matte Opaque Coral AB
DB0874 C1445F Matte Opaque Red AB
DB0875 A38D9F Matte Opaque Lilac AB
DB0876 AFC175 Matte Opaque Lime AB
DB0877 5F906C Matte Opaque Green AB
DB0878 60A7B0 Matte Opaque Turquoise AB
DB0879 66B4DC Matte Opaque Light Blue AB
DB0880 52559D Matte Opaque Cobalt AB
DB0881 7A8CD9 Matte Opaque Periwinkle AB
DB0882 848488 Matte Opaque Grey AB
DB0883 ECD7BC Matte Opaque Cream AB
DB0884 64535D Matte Opaque Brown AB
DB0901 996D54 Lined Honey Beige Luster
DB0902 A85F7D Lined Shimmering Rose Luster
DB0903 A3A070 Lined Peridot Luster
DB0904 207F7B Lined Shimmering Turquoise Luster
DB0905 296F9F Lined Shimmering Aqua Luster
DB0906 5A477F Lined Shimmering Purple Luster
DB0907 8B7363 Lined Shimmering Bronze Luster
DB0908 7E7448 Lined Chartreuse Luster
DB0909 7E642E Lined Amber Luster
DB0910 9B965A Lined Yellow Green Luster
DB0911 98773A Lined Light Topaz Luster
DB0912 695154 Lined Amethyst Topaz Luster
DB0913 91524C Lined Topaz Rose Luster
DB0914 AC4C6A Lined Dark Pink Luster
DB0915 825148 Lined Auburn Luster
DB0916 3A714A Lined Green Luster
DB0917 4E634B Lined Shimmering Green Luster
DB0918 116E6A Lined Teal Luster
DB0919 1A514E Lined Green Teal Luster
DB0920 205D93 Lined Cerulean Blue Luster
DB0921 374A51 Lined Dark Teal Luster
DB0922 685176 Lined Violet Luster
DB0923 50456D Lined Dark Purple Luster
DB0924 7B424C Lined Cranberry Luster
DB0925 484952 Lined Dark Smoke Luster
DB1001 363741 Opaque Iridescent Black AB
DB1002 352421 Metallic Dark Copper Gold Luster
DB1003 292C31 Metallic Midnight Blue Iris
DB1004 463739 Metallic Dark Plum Gold Iris
DB1005 2C374F Metallic Midnight Gold Iris
DB1006 2D4045 Metallic Blue Green Gold Iris
DB1010 694E4B Metallic Earth Brown Gold Iris
DB1011 615255 Metallic Dusty Mauve Gold Iris
DB1012 5C4454 Metallic Medium Raspberry Gold Iris
DB1013 6B4C4D Metallic Teaberry Luster
DB1014 5B4954 Metallic Thistle Gold Iris
DB1015 814F60 Metallic Raspberry Gold Iris
DB1016 7C4950 Metallic Rhubarb Gold Luster
DB1051 502E17 Matte Metallic Bronze Gold Iris
DB1052 3A485C Matte Metallic Blueberry Gold Iris
DB1053 444348 Matte Metallic Plum Emerald Gold Iris
DB1054 474D67 Matte Metallic Plum Blue Gold Iris
DB1055 5D504B Matte Metallic Dusk Grey Gold Iris
DB1056 63575A Matte Metallic Rose Gold Iris
DB1061 886E6D Matte Metallic Dusky Clay Iris
DB1062 726672 Matte Metallic Purple Sage Gold Iris
DB1063 767A86 Matte Metallic Slate Blue Gold Iris
DB1064 7E6974 Matte Metallic Orchid Gold Iris
DB1065 867786 Matte Metallic Wisteria Gold Iris
DB1066 936B7C Matte Metallic Heather Gold Iris
DB1067 807076 Matte Metallic Thistle Gold Iris
DB1101 864113 Transparent Dark Topaz
DB1102 710912 Transparent Ruby
DB1103 DEA99E Transparent Pink Mist
DB1104 412A31 Transparent Dark Amethyst
DB1105 483950 Transparent Amethyst
DB1106 448226 Transparent Apple Green
DB1107 354521 Transparent Olive
DB1108 06545A Transparent Teal
DB1109 037AC6 Transparent Dark Aqua
DB1110 294DB4 Transparent Blue
DB1111 8A847E Transparent Light Grey
DB1112 CD9F59 Transparent Crystal Ivory
DB1131 DBB383 Opaque Light Butter Rum
DB1132 FFC201 Opaque Dark Yellow
DB1133 FE8C03 Opaque Light Orange
DB1134 661F23 Opaque Chocolate
DB1135 566240 Opaque Avocado
DB1136 55A8A1 Opaque Light Turquoise
DB1137 95A8E8 Opaque Blue Agate
DB1138 444AB0 Opaque Lapis
DB1139 8F8F9A Opaque Ghost Grey
DB1151 B0A27D Semi-Matte Galvanized Silver Dyed
DB1152 BD9880 Semi-Matte Galvanized Champagne Dyed
DB1153 BF976E Semi-Matte Galvanized Mead Dyed
DB1154 C5A759 Semi-Matte Galvanized Zest Dyed
DB1155 BD8D78 Semi-Matte Galvanized Muscat Dyed
DB1156 B38082 Semi-Matte Galvanized Pink Blush Dyed
DB1157 946B6D Semi-Matte Galvanized Berry Dyed
DB1158 AA988D Semi-Matte Galvanized Smoky Amethyst Dyed
DB1159 918576 Semi-Matte Galvanized Pewter Dyed
DB1162 9C7E6B Matte Galvanized Champagne Dyed
DB1163 A57E5B Matte Galvanized Mead Dyed
DB1164 BAA269 Matte Galvanized Zest Dyed
DB1165 A47C6C Matte Galvanized Muscat Dyed
DB1166 AA7E7E Matte Galvanized Pink Blush Dyed
DB1167 88666A Matte Galvanized Berry Dyed
DB1168 928683 Matte Galvanized Light Smoky Amethyst Dyed
DB1169 81776D Matte Galvanized Pewter Dyed
DB1170 888471 Matte Galvanized Aloe Dyed
DB1171 5C8C7B Matte Galvanized Dark Mint Dyed
DB1172 577478 Matte Galvanized Dark Aqua Dyed
DB1173 8B6480 Matte Galvanized Magenta Dyed
DB1174 645368 Matte Galvanized Eggplant Dyed
DB1175 615D59 Matte Galvanized Graphite Dyed
DB1176 AC9E92 Matte Galvanized Silver Grey Dyed
DB1181 9F9A80 Semi-Matte Galvanized Aloe Dyed
DB1182 4F9683 Semi-Matte Galvanized Dark Mint Dyed
DB1183 53868E Semi-Matte Galvanized Dark Aqua Dyed
DB1184 9C5788 Semi-Matte Galvanized Magenta Dyed
DB1185 725D78 Semi-Matte Galvanized Eggplant Dyed
DB1186 605B57 Semi-Matte Galvanized Graphite Dyed
DB1201 8C4F1C Silver Lined Dark Topaz
DB1202 4C271E Silver Lined Ruby
DB1203 B59484 Silver Lined Pink Mist
DB1204 543A3C Silver Lined Dark Amethyst
DB1205 5E515A Silver Lined Amethyst
DB1206 5F8135 Silver Lined Green Apple
DB1207 49562F Silver Lined Olive
DB1208 15605C Silver Lined Caribbean Teal
DB1209 327B99 Silver Lined Dark Aqua
DB1210 3C5F8E Silver Lined Azure
DB1211 8D867B Silver Lined Light Grey
DB1212 B4955F Silver Lined Crystal Ivory
DB1221 905A44 Transparent Topaz Luster
DB1222 6F3442 Transparent Ruby Luster
DB1223 D9AEA9 Transparent Pink Luster
DB1224 594959 Transparent Dark Amethyst Luster
DB1225 635E79 Transparent Amethyst Luster
DB1226 609356 Transparent Peridot Luster
DB1227 4F6152 Transparent Olive Green Luster
DB1228 13656D Transparent Teal Luster
DB1229 218DCB Transparent Dark Aqua Luster
DB1230 3E64B8 Transparent Blue Luster
DB1231 919092 Transparent Light Grey Luster
DB1241 956141 Transparent Dark Topaz AB
DB1242 632E38 Transparent Ruby AB
DB1243 DAB0AA Transparent Pink Mist AB
DB1244 554654 Transparent Amethyst AB
DB1245 5C556B Transparent Medium Amethyst AB
DB1246 5B914D Transparent Dark Peridot AB
DB1247 486148 Transparent Olive AB
DB1248 11676E Transparent Teal AB
DB1249 208BC7 Transparent Aqua AB
DB1250 3D66B6 Transparent Blue AB
DB1251 959394 Transparent Light Grey AB
DB1252 D0AB76 Transparent Crystal Ivory AB
DB1261 96511E Matte Transparent Dark Topaz
DB1262 7F1B27 Matte Transparent Ruby
DB1263 E3B3AA Matte Transparent Pink Mist
DB1264 4A343B Matte Transparent Dark Amethyst
DB1265 5A4C66 Matte Transparent Smoke Amethyst
DB1266 4D862D Matte Transparent Dark Peridot
DB1267 435531 Matte Transparent Olive
DB1268 045A5C Matte Transparent Caribbean Teal
DB1269 0286CE Matte Transparent Dark Aqua
DB1270 365EC0 Matte Transparent Azure
DB1271 938E8A Matte Transparent Light Grey
DB1272 DBB370 Matte Transparent Crystal Ivory
DB1281 72A363 Matte Transparent Lime AB
DB1282 657967 Matte Transparent Olive AB
DB1283 277886 Matte Transparent Teal AB
DB1284 379BDA Matte Transparent Dark Aqua AB
DB1285 567BC8 Matte Transparent Azure AB
DB1286 A5A2A4 Matte Transparent Light Grey AB
DB1287 E0BE91 Matte Transparent Crystal Ivory AB
DB1301 F5BB03 Transparent Light Yellow Dyed
DB1302 AF4935 Transparent Light Peach Dyed
DB1304 018E80 Transparent Light Aqua Dyed
DB1308 C83150 Transparent Dark Rose Dyed
DB1310 A8056F Transparent Fuchsia Dyed
DB1312 46202F Transparent Burgundy Wine Dyed
DB1315 531D77 Transparent Purple Dyed
DB1318 025C91 Transparent Capri Blue Dyed
DB1319 2E2C29 Transparent Dark Grey Dyed
DB1333 8F4418 Silver Lined Burnt Orange Dyed
DB1335 BEA1AB Silver Lined Pink Dyed
DB1338 B53E53 Silver Lined Raspberry Pink Dyed
DB1340 961F73 Silver Lined Bright Fuchsia Dyed
DB1341 822D40 Silver Lined Pink Rose Dyed
DB1342 572A3A Silver Lined Dark Rose Dyed
DB1343 714B89 Silver Lined Lavender Dyed
DB1345 6D327D Silver Lined Bright Violet Dyed
DB1347 634988 Silver Lined Lilac Dyed
DB1363 D68373 Opaque Peach Dyed
DB1371 EA749B Opaque Bright Rose Dyed
DB1376 9D536F Opaque Wine Dyed
DB1379 8259B6 Opaque Purple Dyed
DB1391 6F4819 Silver Lined Peridot Bronze Glazed
DB1392 482415 Silver Lined Dark Brown Glazed
DB1393 59371B Silver Lined Golden Chocolate Glazed
DB1401 EDD258 Transparent Yellow Glazed
DB1402 AA7C93 Transparent Rose Quartz Glazed
DB1403 A0677D Transparent Blushing Rose Glazed
DB1404 B9C8A8 Transparent Pale Green Glazed
DB1405 5C79BF Transparent Blue Glazed
DB1406 6B6D79 Transparent Wolf Grey Glazed
DB1407 8C8DBE Transparent Lavender Glazed
DB1408 837F81 Transparent Nearly Grey Glazed
DB1409 E4BF97 Transparent Cream Glazed
DB1410 E09C82 Transparent Peach Blush Glazed
DB1411 D76948 Transparent Tangerine Glazed
DB1412 CE5544 Transparent Pink Grapefruit Glazed
DB1413 865069 Transparent Raspberry Ice Glazed
DB1414 58855F Transparent Cucumber Glazed
DB1415 526A59 Transparent Grey Green Glazed
DB1416 6E5E5B Transparent Smoke Glazed
DB1417 534541 Transparent Deep Grey Glazed
DB1431 A4A592 Silver Lined Light Lime Glazed
DB1432 A79878 Silver Lined Lemonade Glazed
DB1433 A08389 Silver Lined Rose Quartz Glazed
DB1434 947179 Silver Lined Blush Rose Glazed
DB1435 8D8D9D Silver Lined Lavender Glazed
DB1451 CEBBA8 Silver Lined Opal Beige Glazed
DB1452 CEB0A2 Silver Lined Opal Pink Beige Glazed
DB1453 B4B39D Silver Lined Opal Sage Glazed
DB1454 A7B5A4 Silver Lined Opal Pale Green Glazed
DB1455 979598 Silver Lined Opal Grey Glazed
DB1456 8E8482 Silver Lined Opal Warm Grey Glazed
DB1457 C1A1AD Silver Lined Opal Pink Glazed
DB1458 BA9E7B Silver Lined Opal Straw Glazed
DB1459 A07D75 Silver Lined Opal Burlywood Glazed
DB1460 8C7872 Silver Lined Opal Taupe Glazed
DB1471 EDD37E Transparent Lemonade Glazed Luster
DB1472 B892A5 Transparent Rose Quartz Glazed Luster
DB1473 A57E97 Transparent Blushing Rose Glazed Luster
DB1474 BACBB1 Transparent Pale Green Glazed Luster
DB1475 758DC7 Transparent Dusky Blue Glazed Luster
DB1476 9596BB Transparent Lavender Glazed Luster
DB1477 99969A Transparent Nearly Grey Glazed Luster
DB1478 EBB67B Transparent Champagne Glazed Luster
DB1479 DFA391 Transparent Peach Blush Glazed Luster
DB1480 DC7F6E Transparent Tangerine Glazed Luster
DB1481 C76C6B Transparent Pink Grapefruit Glazed Luster
DB1482 9B748C Transparent Raspberry Ice Glazed Luster
DB1483 6F947A Transparent Cucumber Glazed Luster
DB1484 6A7C75 Transparent Grey Green Glazed Luster
DB1485 7D7579 Transparent Smoke Glazed Luster
DB1486 6B6468 Transparent Deep Grey Glazed Luster
DB1490 F0DBD2 Opaque Blushed White Glazed
DB1491 FAE9B1 Opaque Whipped Butter Glazed
DB1492 F7C8B1 Opaque Peaches and Cream Glazed
DB1493 E8B2AF Opaque Creamy Nectarine Glazed
DB1494 D7BCD2 Opaque Berry Smoothie Glazed
DB1495 D0B1AC Opaque Pueblo Sands Glazed
DB1496 B5D0BC Opaque Cool Mint Glazed
DB1497 BBCCF1 Opaque Arctic Blue Glazed
DB1498 A4A1A4 Opaque Dove Grey Glazed
DB1500 F1DAD1 Opaque Blushed White AB
DB1501 F9E7AB Opaque Whipped Butter AB
DB1502 F2C3A9 Opaque Peaches and Cream AB
DB1503 E5AAA2 Opaque Creamy Nectarine AB
DB1504 D5B9CC Opaque Berry Smoothie AB
DB1505 C9A9A5 Opaque Pueblo Sands AB
DB1506 ADCBB8 Opaque Cool Mint AB
DB1507 B9C8E7 Opaque Arctic Blue AB
DB1508 A5A1A4 Opaque Dove Grey AB
DB1510 F8E1DC Matte Opaque Blushed White
DB1511 FAE8AB Matte Opaque Whipped Butter
DB1512 F8C2A8 Matte Opaque Peaches and Cream
DB1513 EDB0AE Matte Opaque Creamy Nectarine
DB1514 DAC0D5 Matte Opaque Berry Smoothie
DB1515 D0AFAF Matte Opaque Pueblo Sands
DB1516 BBD7C5 Matte Opaque Cool Mint
DB1517 BACDF5 Matte Opaque Arctic Blue
DB1518 A6A3A7 Matte Opaque Dove Grey
DB1520 F2DAD6 Matte Opaque Blushed White AB
DB1521 F9E8B1 Matte Opaque Whipped Butter AB
DB1522 F5C3AC Matte Opaque Peaches and Cream AB
DB1523 E8AEAC Matte Opaque Creamy Nectarine AB
DB1524 DBC2D6 Matte Opaque Berry Smoothie AB
DB1525 CFAFB0 Matte Opaque Pueblo Sands AB
DB1526 B2D2C1 Matte Opaque Cool Mint AB
DB1527 B7CAF1 Matte Opaque Arctic Blue AB
DB1528 A3A1A6 Matte Opaque Dove Grey AB
DB1530 F0D7CC Opaque Blushed White Luster
DB1531 F7E4AA Opaque Whipped Butter Luster
DB1532 F6C1A8 Opaque Peaches and Cream Luster
DB1533 EBAEA6 Opaque Creamy Nectarine Luster
DB1534 CFB3C8 Opaque Berry Smoothie Luster
DB1535 BFA3A0 Opaque Pueblo Sands Luster
DB1536 AEC7B3 Opaque Cool Mint Luster
DB1537 B9C6E7 Opaque Arctic Blue Luster
DB1538 9C999C Opaque Dove Grey Luster
DB1560 DDC99C Opaque Cream Luster
DB1561 D4AB84 Opaque Light Butter Rum Luster
DB1562 FCBD2B Opaque Canary Luster
DB1563 EF8529 Opaque Mandarin Orange Luster
DB1564 98344D Opaque Berry Luster
DB1565 643C47 Opaque Espresso Bean Luster
DB1566 5A6455 Opaque Avocado Green Luster
DB1567 5FA9AD Opaque Dark Sea Foam Green Luster
DB1568 92A2DA Opaque Blue Agate Luster
DB1569 4E54AD Opaque Star Blue Luster
DB1570 8B8B94 Opaque Ghost Grey Luster
DB1571 D9AF82 Opaque Butter Rum AB
DB1572 FEBE0D Opaque Canary AB
DB1573 FC8D1F Opaque Mandarin Orange AB
DB1574 653641 Opaque Espresso Bean AB
DB1575 576454 Opaque Avocado Green AB
DB1576 5BABAE Opaque Sea Green AB
DB1577 96A7DD Opaque Blue Agate AB
DB1578 4851AF Opaque Star Blue AB
DB1579 8E8E98 Opaque Ghost Grey AB
DB1581 DFB787 Matte Opaque Light Butter Rum
DB1582 FEBD00 Matte Opaque Canary
DB1583 FF8F01 Matte Opaque Mandarin Orange
DB1584 6D2D31 Matte Opaque Espresso Bean
DB1585 5D6749 Matte Opaque Avocado Green
DB1586 5AB0B7 Matte Opaque Dark Sea Foam
DB1587 98ABE9 Matte Opaque Blue Agate
DB1588 4B4FB8 Matte Opaque Star Blue
DB1589 92929D Matte Opaque Ghost Grey
DB1591 DCBA97 Matte Opaque Light Butter Rum AB
DB1592 FBC231 Matte Opaque Canary AB
DB1593 FE914F Matte Opaque Mandarin Orange AB
DB1594 6A776C Matte Opaque Avocado Green AB
DB1595 6BB4BF Matte Opaque Dark Sea Foam AB
DB1596 9AADE4 Matte Opaque Blue Agate AB
DB1597 666DBF Matte Opaque Lapis AB
DB1598 9F9FAA Matte Opaque Ghost Grey AB
DB1671 CCCBCB Lined Pearl White Luster
DB1672 81BCCC Lined Pearl Barely Blue Luster
DB1673 C58EA1 Lined Pearl Cotton Candy Luster
DB1674 BEA6A0 Lined Pearl Blush Luster
DB1675 9AC2B6 Lined Pearl Mint Luster
DB1676 CEC599 Lined Pearl Light Lemonade Luster
DB1677 95A1B0 Lined Pearl Grey Luster
DB1681 6F4E24 Silver Lined Light Brown Glazed
DB1682 6B481F Silver Lined Brown Glazed
DB1683 60321B Silver Lined Cinnamon Glazed
DB1684 462D20 Silver Lined Mahogany Glazed
DB1685 482822 Silver Lined Dark Garnet Glazed
DB1691 74523B Silver Lined Light Brown Glazed AB
DB1692 694A3F Silver Lined Brown Glazed AB
DB1694 50313E Silver Lined Berry Glazed AB
DB1701 E4DCD0 Lined Candlelight Luster
DB1702 AB682F Lined Peridot Yam Luster
DB1703 775537 Lined Peridot Coffee Luster
DB1704 87544B Lined Pink Copper Luster
DB1705 613739 Lined Amethyst Berry Luster
DB1706 5D4D53 Lined Blue Copper Luster
DB1707 73C1B4 Lined Crystal Mint Luster
DB1708 3498AB Lined Turquoise Blue Luster
DB1709 2D769F Lined Mint Azure Blue Luster
DB1710 493A31 Lined Peridot Brownie Luster
DB1711 A4A19A Lined Cloud Grey Luster
DB1712 6A7070 Lined Aqua Grey Luster
DB1731 998272 Lined Cream Oatmeal Luster
DB1732 7B5D4F Lined Amethyst Hazel Luster
DB1733 9B6355 Lined Pink Honey Luster
DB1734 965C1F Lined Peridot Golden Brown Luster
DB1735 754E28 Lined Peridot Auburn Luster
DB1736 75432E Lined Amethyst Toffee Luster
DB1737 835B52 Lined Plum Brown
DB1738 7C6138 Lined Peridot Amber Luster
DB1739 54492F Lined Amethyst Green Luster
DB1740 4E473D Lined Peridot Purple Luster
DB1741 463D25 Lined Ruby Peridot Luster
DB1742 B25E78 Lined Mauve Rose Luster
DB1743 9F2867 Lined Popping Pink Luster
DB1744 9A4E87 Lined Lavender Fruit Luster
DB1745 845C6A Lined Amethyst Orchid Luster
DB1746 8E535E Lined Mauve Rhubarb Luster
DB1747 582749 Lined Grape Amethyst Luster
DB1748 4D3431 Lined Amethyst Peridot Luster
DB1749 806A65 Lined Silverberry Luster
DB1750 5C332A Lined Lavender Sarsaparilla Luster
DB1751 3E212A Lined Ruby Cherry Luster
DB1752 9B7B90 Lined Mauve Thistle Luster
DB1753 76659E Lined Lavender Grape Luster
DB1754 5F4C72 Lined Amethyst Violet Luster
DB1755 3F2F6C Lined Blue Fuchsia Luster
DB1756 413658 Lined Amethyst Purple Luster
DB1757 694657 Lined Berry Lilac Luster
DB1758 5A4262 Lined Blue Berry Luster
DB1759 654B44 Lined Mauve Brown Luster
DB1760 564A51 Lined Dark Amethyst Violet Luster
DB1761 457FA4 Lined Dusky Blue Azure Luster
DB1762 486A85 Lined Amethyst Blue Luster
DB1763 1A3051 Lined Violet Peacock Luster
DB1764 094D5A Lined Azure Teal Luster
DB1765 A0A389 Lined Celery Cream Luster
DB1766 8F876D Lined Light Olive Cream Luster
DB1767 52807F Lined Ocean Teal Luster
DB1768 496867 Lined Winter Teal Luster
DB1769 214F55 Lined Mermaid Teal Luster
DB1770 828387 Lined Cream Grey Luster
DB1771 8E8588 Lined Mauve Fog Luster
DB1772 7A6F6E Lined Mauve Cement Luster
DB1773 534C45 Lined Stone Grey Luster
DB1774 585B63 Lined Candlelight Grey Luster
DB1775 4A4644 Lined Blue Golden Brown Luster
DB1776 DCCA54 White Lined Yellow Luster
DB1777 F18110 White Lined Orange Luster
DB1778 B07A3B Lined Autumn Amber Luster
DB1779 89572E White Lined Acorn Luster
DB1780 B64226 White Lined Red Luster
DB1781 79322E White Lined Cinnamon Luster
DB1782 188891 White Lined Turquoise Luster
DB1783 3779A2 White Lined Ocean Blue Luster
DB1784 5B87C5 White Lined Bayou Blue Luster
DB1785 3B45A4 White Lined Deep Blue Luster
DB1786 6B7E51 White Lined Green Tea Luster
DB1787 3D8B55 White Lined Green Luster
DB1788 136747 White Lined Frog Green Luster
DB1789 7E7286 White Lined Lilac Luster
DB1790 6C564A Lined Taupe Brown Luster
DB1791 987C87 White Lined Cashmere Mauve Luster
DB1792 775D67 White Lined Berry Luster
DB1793 7B8085 Lined Steel Grey Luster
DB1801 D6AC66 Silk Satin Lined Light Apricot Luster
DB1802 987960 Silk Satin Lined Shell Luster
DB1803 B68671 Silk Satin Lined Cinnamon Luster
DB1804 A66241 Silk Satin Lined Topaz Luster
DB1805 954247 Silk Satin Lined Dark Berry Luster
DB1806 9D6982 Silk Satin Lined Orchid Luster
DB1807 B34A69 Silk Satin Lined Rose Luster
DB1808 9C3E7D Silk Satin Lined Fuchsia Luster
DB1809 685289 Silk Satin Lined Lilac Luster
DB1810 553F78 Silk Satin Lined Purple Luster
DB1811 37547E Silk Satin Lined Blue Luster
DB1812 539896 Silk Satin Lined Light Aqua Green Luster
DB1813 058478 Silk Satin Lined Aqua Green Luster
DB1814 336153 Silk Satin Lined Emerald Luster
DB1815 A1A182 Silk Satin Lined Pale Lime Luster
DB1816 A1A2A7 Silk Satin Lined Shadow Grey Luster
DB1817 7B7A7B Silk Satin Lined Smoke Grey Luster
DB1818 454346 Silk Satin Lined Rustic Grey Luster
DB1831 CFC9BC Duracoat Galvanized Silver
DB1831f C9C6C0 Matte Duracoat Galvanized Silver
DB1832 B4863E Duracoat Galvanized Gold
DB1832f E9B475 Matte Duracoat Galvanized Gold
DB1833 A26A2C Duracoat Galvanized Yellow Gold
DB1833f C1814A Matte Duracoat Galvanized Yellow Gold
DB1834 97704F Duracoat Galvanized Champagne
DB1834f A78262 Matte Duracoat Galvanized Champagne
DB1835 AE9B40 Duracoat Galvanized Zest
DB1836 A2613E Duracoat Galvanized Muscat
DB1837 954836 Duracoat Galvanized Pink Blush
DB1838 90352C Duracoat Galvanized Berry
DB1838f B55752 Matte Duracoat Galvanized Berry
DB1839 A4696B Duracoat Galvanized Dark Coral
DB1840 9B5070 Duracoat Galvanized Hot Pink
DB1840f DB8FA5 Matte Duracoat Galvanized Hot Pink
DB1841 A93E4D Duracoat Galvanized Light Cranberry
DB1841f BF565C Matte Duracoat Galvanized Light Cranberry
DB1842 733D34 Duracoat Galvanized Dark Berry
DB1842f 835048 Matte Duracoat Galvanized Dark Berry
DB1843 654740 Duracoat Galvanized Dark Mauve
DB1843f AA8F8A Matte Duracoat Galvanized Dark Mauve
DB1844 65996F Duracoat Galvanized Dark Mint Green
DB1844f A3D5A6 Matte Duracoat Galvanized Dark Mint Green
DB1845 576D5B Duracoat Galvanized Sea Green
DB1846 637979 Duracoat Galvanized Seafoam
DB1847 2B686D Duracoat Galvanized Dark Seafoam
DB1847f 7EA9AD Matte Duracoat Galvanized Dark Seafoam
DB1848 86526B Duracoat Galvanized Dusty Orchid
DB1849 834554 Duracoat Galvanized Magenta
DB1850 65495B Duracoat Galvanized Eggplant
DB1851 8A816F Duracoat Galvanized Light Smoky Pewter
DB1851f C2B9A5 Matte Duracoat Galvanized Light Smoky Pewter
DB1852 665748 Duracoat Galvanized Pewter
DB1855 FED853 Silk Satin Lined Sun Glow
DB1856 FEA997 Silk Satin Lined Flamingo
DB1857 EDF285 Silk Satin Lined Limeade
DB1858 C2ECA9 Silk Satin Lined Mint Green
DB1859 A5DFF2 Silk Satin Lined Frozen Blue
DB1860 0B659E Silk Satin Lined Delphinium
DB1861 F9BE4D Silk Satin Lined Light Apricot AB
DB1862 89735F Silk Satin Lined Shell AB
DB1863 D18579 Silk Satin Lined Cinnamon AB
DB1864 C3764D Silk Satin Lined Topaz AB
DB1865 A54253 Silk Satin Lined Berry AB
DB1866 B575AB Silk Satin Lined Orchid AB
DB1867 D4608E Silk Satin Lined Rose AB
DB1868 856DB6 Silk Satin Lined Lilac AB
DB1869 0EA395 Silk Satin Lined Aqua Green AB
DB1870 407774 Silk Satin Lined Emerald AB
DB1871 9C9EA4 Silk Satin Lined Smoke Grey AB
DB1872 5A585B Silk Satin Lined Rustic Grey AB
DB1873 E8E47A Silk Satin Lined Citron AB
DB1874 D3BBA5 Silk Satin Lined Pale Apricot AB
DB1875 DF7BA6 Silk Satin Lined Light Carnation AB
DB1876 837762 Silk Satin Lined Cactus AB
DB1877 8A827D Silk Satin Lined Pewter AB
DB1878 754C54 Silk Satin Lined Rose Topaz AB
DB1879 9D7973 Silk Satin Lined Beige AB
DB1880 8B5972 Silk Satin Lined Hydrangea AB
DB1881 4F426B Silk Satin Lined Dark Orchid AB
DB1882 496382 Silk Satin Lined Bayberry AB
DB1886 D5C14D Transparent Yellow Luster
DB1887 E36E21 Transparent Orange Luster
DB1888 A5B143 Transparent Chartreuse Luster
DB1889 216B49 Transparent Green Luster
DB1890 4C98CC Transparent Sky Blue Luster
DB1891 55322A Transparent Dark Topaz Luster
DB1892 3C3030 Transparent Sable Brown Luster
DB1893 76586B Transparent Smoky Amethyst Luster
DB1894 144033 Transparent Emerald Luster
DB1895 10558D Transparent Capri Luster
DB1896 2A1D88 Transparent Cobalt Luster
DB1897 4A535A Transparent Grey Luster
DB1900 E7D7BD Opaque Ivory Luster
DB1906 DFA0B0 Opaque Rosewater Glazed
DB1907 D8A3B1 Opaque Rosewater Glazed Luster
DB1910 533635 Matte Opaque Espresso
DB1991 2B2127 Metallic French Plum
DB2031 D6F00D Luminous Lined Limeade
DB2032 FFC922 Luminous Lined Sun Glow
DB2033 FF9845 Luminous Lined Creamsicle
DB2034 FF7972 Luminous Lined Flamingo
DB2035 FF4BAD Luminous Lined Wild Strawberry
DB2036 FF6AA9 Luminous Lined Cotton Candy
DB2037 EC52AE Luminous Lined Hot Magenta
DB2038 B94CA8 Luminous Lined Plum Crazy
DB2039 56ACE2 Luminous Lined Ocean Blue
DB2040 60D978 Luminous Lined Mint Green
DB2041 CCA64B Luminous Lined Honeycomb
DB2042 CA7E6F Luminous Lined Sea Coral
DB2043 B5874B Luminous Lined Almond
DB2044 AC6D56 Luminous Lined Guava
DB2045 EE8C31 Luminous Lined Mango
DB2046 84793A Luminous Lined Mushroom
DB2047 FF6627 Luminous Lined Bittersweet
DB2048 BF5786 Luminous Lined Pink Taffy
DB2049 BB459F Luminous Lined Hot Pink
DB2050 C73E8F Luminous Lined Jazzberry
DB2051 EC3E41 Luminous Lined Poppy Red
DB2052 828A73 Luminous Lined Asparagus Green
DB2053 29A786 Luminous Lined Mermaid Green
DB2054 466A7F Luminous Lined Dusk Blue
DB2101 F6DF98 Duracoat Opaque Light Lemon Ice Dyed
DB2102 E3AF4D Duracoat Opaque Banana Dyed
DB2103 FCA003 Duracoat Opaque Light Squash Dyed
DB2104 EC8808 Duracoat Opaque Kumquat Dyed
DB2105 9D7E70 Duracoat Opaque Beige Dyed
DB2106 AE750B Duracoat Opaque Hawthorne Dyed
DB2107 AA6D48 Duracoat Opaque Cedar Dyed
DB2108 A8600E Duracoat Opaque Persimmon Dyed
DB2109 925A20 Duracoat Opaque Sienna Dyed
DB2110 996519 Duracoat Opaque Toast Dyed
DB2111 E69B82 Duracoat Opaque Tea Rose Dyed
DB2112 EE8C7E Duracoat Opaque Dark Salmon Dyed
DB2113 E99394 Duracoat Opaque Lychee Dyed
DB2114 D6726B Duracoat Opaque Light Watermelon Dyed
DB2115 E17984 Duracoat Opaque Guava Dyed
DB2116 F597AD Duracoat Opaque Pink Dyed
DB2117 EC7B98 Duracoat Opaque Carnation Dyed
DB2118 9C5169 Duracoat Opaque Pansy Dyed
DB2119 872921 Duracoat Opaque Jujube Dyed
DB2120 782C20 Duracoat Opaque Maroon Dyed
DB2121 79C60D Duracoat Opaque Kiwi Dyed
DB2122 6AE4D6 Duracoat Opaque Catalina Dyed
DB2123 A1A47B Duracoat Opaque Fennel Dyed
DB2124 998E5E Duracoat Opaque Cactus Dyed
DB2125 65A694 Duracoat Opaque Sea Opal Dyed
DB2126 3A9A57 Duracoat Opaque Fiji Green Dyed
DB2127 297761 Duracoat Opaque Spruce Dyed
DB2128 55A3BA Duracoat Opaque Nile Blue Dyed
DB2129 768C98 Duracoat Opaque Moody Blue Dyed
DB2130 0DA3B2 Duracoat Opaque Underwater Blue Dyed
DB2131 467776 Duracoat Opaque Eucalyptus Dyed
DB2132 4F7797 Duracoat Opaque Bayberry Dyed
DB2133 07829C Duracoat Opaque Azure Dyed
DB2134 1074C0 Duracoat Opaque Blue Dyed
DB2135 246692 Duracoat Opaque Juniper Berry Dyed
DB2136 AB86B7 Duracoat Opaque Crocus Dyed
DB2137 A16C80 Duracoat Opaque Hydrangea Dyed
DB2138 A68ACE Duracoat Opaque Columbine Dyed
DB2139 816287 Duracoat Opaque Dark Orchid Dyed
DB2140 70507F Duracoat Opaque Anemone Dyed
DB2141 856D0E Duracoat Opaque Spanish Olive Dyed
DB2142 6E4A2B Duracoat Opaque Brown Dyed
DB2143 303F68 Duracoat Opaque Navy Blue Dyed
DB2144 1F2453 Duracoat Opaque Cobalt Dyed
DB2151 A25D41 Duracoat Silver Lined Rose Copper Dyed
DB2152 8E3736 Duracoat Silver Lined Light Watermelon Dyed
DB2153 A64872 Duracoat Silver Lined Pink Parfait Dyed
DB2154 B64548 Duracoat Silver Lined Hibiscus Dyed
DB2155 956B55 Duracoat Silver Lined Mica Dyed
DB2156 8B4A67 Duracoat Silver Lined Orchid Dyed
DB2157 A0601D Duracoat Silver Lined Yellow Gold Dyed
DB2158 AB4325 Duracoat Silver Lined Clementine Dyed
DB2159 A84334 Duracoat Silver Lined Light Cranberry Dyed
DB2160 6B3331 Duracoat Silver Lined Magenta Red Dyed
DB2161 7C3C40 Duracoat Silver Lined Petunia Dyed
DB2162 753E53 Duracoat Silver Lined Hydrangea Dyed
DB2163 6A6B4C Duracoat Silver Lined Moss Green Dyed
DB2164 7C6434 Duracoat Silver Lined Zest Dyed
DB2165 586856 Duracoat Silver Lined Dark Sea Foam Dyed
DB2166 454B4A Duracoat Silver Lined Blue Steel Dyed
DB2167 484653 Duracoat Silver Lined Prussian Blue Dyed
DB2168 664A76 Duracoat Silver Lined Dark Orchid Dyed
DB2169 684758 Duracoat Silver Lined Lilac Dyed
DB2170 543C3C Duracoat Silver Lined Raisin Dyed
DB2171 B88654 Semi-Matte Duracoat Silver Lined Straw Dyed
DB2172 B06E58 Semi-Matte Duracoat Silver Lined Rose Copper Dyed
DB2173 98403E Semi-Matte Duracoat Silver Lined Light Watermelon Dyed
DB2174 AF5989 Semi-Matte Duracoat Silver Lined Pink Parfait Dyed
DB2175 BC5264 Semi-Matte Duracoat Silver Lined Hibiscus Dyed
DB2176 577794 Semi-Matte Duracoat Silver Lined Light Bayberry Dyed
DB2177 A07A69 Semi-Matte Duracoat Silver Lined Mica Dyed
DB2178 A5574C Semi-Matte Duracoat Silver Lined Papaya Dyed
DB2179 7B4B4A Semi-Matte Duracoat Silver Lined Magenta Red Dyed
DB2180 955C7F Semi-Matte Duracoat Silver Lined Orchid Dyed
DB2181 8C576E Semi-Matte Duracoat Silver Lined Hydrangea Dyed
DB2182 775873 Semi-Matte Duracoat Silver Lined Lilac Dyed
DB2183 6E5152 Semi-Matte Duracoat Silver Lined Raisin Dyed
DB2184 71645E Semi-Matte Duracoat Silver Lined Bramble Grey Dyed
DB2185 66615E Semi-Matte Duracoat Silver Lined Acacia Grey Dyed
DB2186 C4A36A Semi-Matte Duracoat Silver Lined Pale Gold Dyed
DB2187 B8A843 Semi-Matte Duracoat Silver Lined Citron Dyed
DB2188 59A282 Semi-Matte Duracoat Silver Lined Spearmint Dyed
DB2189 B7707F Semi-Matte Duracoat Silver Lined Honeysuckle Dyed
DB2190 657268 Semi-Matte Duracoat Silver Lined Laurel Dyed
DB2191 222841 Duracoat Silver Lined Navy Blue Dyed
DB2192 23252E Duracoat Silver Lined Montana Blue Dyed
DB2201 544C45 Transparent Crystal Marea
DB2203 6D6C6C Matte Transparent Iridescent Grey
DB2204 95949B Matte Opaque Labrador Grey
DB2205 413F3C Transparent Magic Orchid
DB2206 3D3D46 Transparent Magic Blue
DB2207 483937 Transparent Magic Wine
DB2261 2B2A25 Matte Opaque Picasso Smoky Black
DB2262 A38E68 Matte Opaque Picasso Yellow Beige
DB2263 4E2E27 Matte Opaque Picasso Red Garnet
DB2264 687E6D Matte Opaque Picasso Seafoam Green
DB2265 8A864A Matte Opaque Picasso Chartreuse
DB2267 6A5640 Opaque Picasso Brown
DB2271 9C7A72 Opaque Beige Glazed AB
DB2272 9D7F33 Opaque Hawthorne Glazed AB
DB2273 A57030 Opaque Ochre Glazed AB
DB2274 BB6632 Opaque Persimmon Glazed AB
DB2275 953F3C Opaque Jujube Glazed AB
DB2281 98A1A4 Matte Opaque Shark Grey Glazed
DB2282 979385 Matte Opaque Cactus Glazed
DB2283 CEBE31 Matte Opaque Citron Glazed
DB2284 DCB237 Matte Opaque Pineapple Glazed
DB2285 E6A239 Matte Opaque Banana Glazed
DB2286 9B6522 Matte Opaque Toast Glazed
DB2287 AE651C Matte Opaque Persimmon Glazed
DB2288 A0452C Matte Opaque Sienna Glazed
DB2290 ADA562 Matte Opaque Spring Green Glazed
DB2291 546044 Matte Opaque Avocado Glazed
DB2292 6D6981 Matte Opaque Thistle Glazed
DB2293 695C7F Matte Opaque Purple Glazed
DB2294 9C727C Matte Opaque Hydrangea Glazed
DB2295 7D5A6D Matte Opaque Twilight Lavender Glazed
DB2301 BBA587 Matte Opaque Moth Wing Glazed AB
DB2302 D4A550 Matte Opaque Citron Glazed AB
DB2303 B28850 Matte Opaque Honey Glazed AB
DB2305 A28681 Matte Opaque Beige Glazed AB
DB2306 AA5957 Matte Opaque Jujube Glazed AB
DB2308 7D505D Matte Opaque Trillium Red Glazed AB
DB2309 929857 Matte Opaque Light Olive Glazed AB
DB2310 808E74 Matte Opaque Pistachio Glazed AB
DB2311 5E7C6B Matte Opaque Turtle Green Glazed AB
DB2312 5F7561 Matte Opaque Basil Green Glazed AB
DB2313 7E9A94 Matte Opaque Sea Opal Glazed AB
DB2315 60899A Matte Opaque Nile Blue Glazed AB
DB2316 5A7183 Matte Opaque Moody Blue Glazed AB
DB2317 5B6B92 Matte Opaque Bayberry Glazed AB
DB2318 6C7DA8 Matte Opaque Mermaid Blue Glazed AB
DB2319 515679 Matte Opaque Navy Glazed AB
DB2320 909BA2 Matte Opaque Shark Grey Glazed AB
DB2321 897377 Matte Opaque Dark Beige Glazed AB
DB2322 786A7E Matte Opaque Dusty Purple Glazed AB
DB2351 EABF90 Duracoat Opaque French Vanilla Dyed
DB2352 904512 Duracoat Opaque Orange Rust Dyed
DB2353 853C58 Duracoat Opaque Raspberry Dyed
DB2354 6B1E19 Duracoat Opaque Barn Red Dyed
DB2355 5A3545 Duracoat Opaque Grape Dyed
DB2356 A4B9AF Duracoat Opaque Ocean Spray Dyed
DB2357 4E4E21 Duracoat Opaque Army Green Dyed
DB2358 33423F Duracoat Opaque Spruce Green Dyed
DB2359 5D4398 Duracoat Opaque Violet Blue Dyed
DB2360 523A53 Duracoat Opaque Dark Purple Dyed
DB2361 B89BA1 Duracoat Opaque Soft Pink Dyed
DB2362 B2A58E Duracoat Opaque Pale Beige Dyed
DB2363 998777 Duracoat Opaque Antique Beige Dyed
DB2364 A38C71 Duracoat Opaque Navajo Beige Dyed
DB2365 534840 Duracoat Opaque Ash Grey Dyed
DB2366 9E989A Duracoat Opaque Soft Grey Dyed
DB2367 6B5F60 Duracoat Opaque Slate Grey Dyed
DB2368 403B37 Duracoat Opaque Charcoal Grey Dyed
DB2371 F2C994 Fancy Lined Cream Luster
DB2372 A57621 Fancy Lined Sunflower Luster
DB2373 96725C Fancy Lined Blush Luster
DB2374 9B111C Fancy Lined Siam Luster
DB2375 562834 Fancy Lined Rust Luster
DB2376 68913F Fancy Lined Celery Luster
DB2377 665F2F Fancy Lined Olive Luster
DB2378 737662 Fancy Lined Silver Streak Luster
DB2379 5B645E Fancy Lined Blue Silver Luster
DB2380 0A616A Fancy Lined Teal Green Luster
DB2381 326054 Fancy Lined Aqua Green Luster
DB2382 177993 Fancy Lined Aqua Luster
DB2383 4B6D85 Fancy Lined Silver Sky Luster
DB2384 2A576E Fancy Lined Teal Dark Blue Luster
DB2385 0A4869 Fancy Lined Teal Blue Luster
DB2386 2E355C Fancy Lined Han Blue Luster
DB2387 404760 Fancy Lined Anchor Grey Luster
DB2388 5D6DBE Fancy Lined Aqua Pink Luster
DB2389 6B2257 Fancy Lined Magenta Luster
DB2390 563249 Fancy Lined Old Rose Luster
DB2391 B0ACAA Fancy Lined Oyster Luster
DB2392 888C99 Fancy Lined Pearl Grey Luster
DB2393 7A7A7B Fancy Lined Ice Luster
DB2394 333538 Fancy Lined Platinum Luster
DB2395 776460 Fancy Lined Rose Taupe Luster
DB2396 755F4A Fancy Lined Champagne Luster
DB2401 D7D3C4 Matte Opaque Light Buttercream Glazed Luster
DB2402 D4D2C3 Opaque Light Buttercream Glazed Luster
DB2403 533126 Matte Transparent Root Beer Glazed Luster
DB2404 525737 Matte Transparent Dark Olive Glazed Luster
DB2405 4B3B3E Matte Transparent Smoky Amethyst Glazed Luster
DB2406 3F3E3F Matte Transparent Charcoal Glazed Luster
DB2407 405758 Matte Opaque Eucalyptus Glazed Luster
DB2408 484862 Matte Opaque Steel Blue Glazed Luster
DB2409 595859 Matte Opaque Light Charcoal Glazed Luster
DB2501 C1AC77 Duracoat Galvanized Pale Gold
DB2502 B7AA6E Duracoat Galvanized Yellow
DB2503 B68F77 Duracoat Galvanized Bright Copper
DB2504 AF926A Duracoat Galvanized Light Champagne
DB2505 3D975A Duracoat Galvanized Deep Mint Green
DB2506 3C8863 Duracoat Galvanized Dark Aqua Green
DB2507 444D3D Duracoat Galvanized Black Moss
DB2508 864E73 Duracoat Galvanized Purple Orchid
DB2509 725486 Duracoat Galvanized Dark Lilac
DB2510 5E3C78 Duracoat Galvanized Lilac Night
DB2511 3B3E88 Duracoat Galvanized Navy
DB2512 6D714F Duracoat Galvanized Dark Steel Green
DB2513 71C3CB Duracoat Galvanized Capri Blue
DB2514 1E5C85 Duracoat Galvanized Dark Capri Blue
DB2515 326669 Duracoat Galvanized Poseidon Blue
DB2516 365D7F Duracoat Galvanized Deep Aqua Blue
DB2517 4F598C Duracoat Galvanized Mermaid Blue
DB2518 DFBB96 Duracoat Galvanized Rose Gold
DB2521 D9AC5D 24kt Gold Lined Bright Crystal
DB2522 8E9668 24kt Gold Lined Light Aqua
DB2523 4F6458 24kt Gold Lined Light Blue
DB2524 A67C4E 24kt Gold Lined Champagne
DB2525 B79E4F 24kt Gold Lined Yellow
`,
)
