import { beadsFromRows } from './bead-rows'

/** Corvel: code, colour and name. Each finish runs through the same hues, mostly from light to dark. */
export const corvel = beadsFromRows(
  'Corvel',
  `
CY1003 1E1F1B Opaque Black
CY1002 A4A9AF Opaque Dove Grey
CY1001 F3F5F7 Opaque Porcelain White
CY1004 F3E7CF Opaque Ivory
CY1005 F7DF83 Opaque Butter Yellow
CY1006 FBB828 Opaque Saffron Yellow
CY1007 F98D2B Opaque Mango Orange
CY1008 D3372C Opaque Poppy Red
CY1009 953930 Opaque Brick Red
CY1010 F0C4CB Opaque Ballet Pink
CY1011 E57A9A Opaque Peony Pink
CY1012 A18CC7 Opaque Wisteria Purple
CY1013 533251 Opaque Aubergine Purple
CY1014 98CBE2 Opaque Powder Blue
CY1015 4D85CF Opaque Cornflower Blue
CY1016 1B315C Opaque Navy Blue
CY1017 AAE0C6 Opaque Mint Green
CY1018 5F8D46 Opaque Fern Green
CY1019 1C5039 Opaque Pine Green
CY1020 5E402F Opaque Walnut Brown
CY1021 F9D184 Cream AB
CY1022 E6AF59 Honey Gold AB
CY1023 D37E37 Amber Orange AB
CY1024 925B36 Toffee Brown AB
CY1025 F3C2D1 Petal Pink AB
CY1026 EAAA95 Peach Rose AB
CY1027 CB4E6F Raspberry Pink AB
CY1028 8A2D34 Garnet Red AB
CY1029 C9D89C Pistachio Green AB
CY1030 8EB15D Apple Green AB
CY1031 42926D Jade Green AB
CY1032 616737 Moss Green AB
CY1033 BCE0E9 Ice Blue AB
CY1034 47AEBF Lagoon Blue AB
CY1035 037490 Peacock Blue AB
CY1036 1F3C62 Midnight Blue AB
CY1037 C3B4E2 Lavender Purple AB
CY1038 8676C5 Iris Purple AB
CY1039 6D457E Grape Purple AB
CY1040 8B848D Smoke Grey AB
CY1041 EEEBE3 Matte Chalk White
CY1042 9F9B94 Matte Pebble Grey
CY1043 575A5E Matte Graphite Grey
CY1044 252628 Matte Jet Black
CY1045 CEB597 Matte Sandstone Tan
CY1046 EBA372 Matte Apricot Orange
CY1047 B66348 Matte Terracotta Red
CY1048 6A4B3E Matte Cocoa Brown
CY1049 EDCAC2 Matte Seashell Pink
CY1050 C4898F Matte Dusty Rose
CY1051 A33A46 Matte Cranberry Red
CY1052 723D56 Matte Mulberry Purple
CY1053 A4B69D Matte Sage Green
CY1054 828247 Matte Olive Green
CY1055 6D9084 Matte Eucalyptus Green
CY1056 2F554B Matte Spruce Green
CY1057 ACC1CE Matte Mist Blue
CY1058 577D9E Matte Denim Blue
CY1059 1D7077 Matte Teal Blue
CY1060 2D435F Matte Ink Blue
CY1061 EBD0AC Transparent Champagne
CY1062 EDE056 Transparent Lemon Yellow
CY1063 CE8E33 Transparent Topaz Gold
CY1064 5D3622 Transparent Root Beer Brown
CY1065 F1697D Transparent Watermelon Pink
CY1066 AB192A Transparent Ruby Red
CY1067 691E28 Transparent Burgundy Red
CY1068 D53589 Transparent Fuchsia Pink
CY1069 B0C555 Transparent Peridot Green
CY1070 35873D Transparent Clover Green
CY1071 016237 Transparent Emerald Green
CY1072 1F3A27 Transparent Bottle Green
CY1073 82CDD4 Transparent Aquamarine Blue
CY1074 0491BA Transparent Capri Blue
CY1075 0457A3 Transparent Sapphire Blue
CY1076 093287 Transparent Cobalt Blue
CY1077 C29BCF Transparent Lilac Purple
CY1078 77579E Transparent Amethyst Purple
CY1079 442A53 Transparent Damson Purple
CY1080 766763 Transparent Quartz Grey
CY1081 EAE1DA Silver Lined Clear Crystal
CY1082 E6C67A Silver Lined Straw Yellow
CY1083 EC9930 Silver Lined Marigold Orange
CY1084 8C4F28 Silver Lined Cognac Brown
CY1085 ECAD92 Silver Lined Peach
CY1086 E16556 Silver Lined Coral Red
CY1087 B82F37 Silver Lined Cherry Red
CY1088 752826 Silver Lined Oxblood Red
CY1089 E58EB3 Silver Lined Candy Pink
CY1090 B93B8A Silver Lined Magenta Pink
CY1091 68499C Silver Lined Violet
CY1092 673257 Silver Lined Plum Purple
CY1093 80C7AF Silver Lined Seafoam Green
CY1094 9EBC3F Silver Lined Lime Green
CY1095 2B763D Silver Lined Shamrock Green
CY1096 2E4E28 Silver Lined Ivy Green
CY1097 7CBACE Silver Lined Glacier Blue
CY1098 029BA2 Silver Lined Turquoise Blue
CY1099 194D9D Silver Lined Royal Blue
CY1100 717E89 Silver Lined Steel Grey
CY1101 EFEDF6 Ceylon Snow White
CY1102 F4E4BD Ceylon Vanilla
CY1103 F3D48B Ceylon Custard Yellow
CY1104 B48861 Ceylon Caramel Brown
CY1105 F3C2A0 Ceylon Apricot
CY1106 EC9C91 Ceylon Salmon Pink
CY1107 EFACBC Ceylon Rose Pink
CY1108 DA648D Ceylon Hibiscus Pink
CY1109 D7A6D6 Ceylon Orchid Purple
CY1110 A790BA Ceylon Heather Purple
CY1111 746DAA Ceylon Hyacinth Purple
CY1112 AE8CA0 Ceylon Mauve
CY1113 D3E6C0 Ceylon Honeydew Green
CY1114 9EC4AD Ceylon Celadon Green
CY1115 61A98D Ceylon Jadeite Green
CY1116 287F74 Ceylon Lagoon Green
CY1117 B4D3E8 Ceylon Baby Blue
CY1118 91A1D9 Ceylon Periwinkle Blue
CY1119 49A1D3 Ceylon Azure Blue
CY1120 99A1AD Ceylon Dolphin Grey
CY1121 F5EC7A Lemon Lined Crystal
CY1122 FECB3A Sunflower Yellow Lined Crystal
CY1123 FF7F28 Mandarin Orange Lined Crystal
CY1124 9F582F Cinnamon Brown Lined Crystal
CY1125 FC858A Flamingo Pink Lined Crystal
CY1126 FF4A8F Neon Pink Lined Crystal
CY1127 E73A28 Scarlet Red Lined Crystal
CY1128 982641 Claret Red Lined Crystal
CY1129 F79DCC Bubblegum Pink Lined Crystal
CY1130 D26CBD Orchid Pink Lined Crystal
CY1131 8553C8 Electric Violet Lined Crystal
CY1132 523E79 Bramble Purple Lined Crystal
CY1133 AFE475 Spring Green Lined Crystal
CY1134 87AD3C Kiwi Green Lined Crystal
CY1135 2D9C52 Kelly Green Lined Crystal
CY1136 058583 Lagoon Teal Lined Crystal
CY1137 79D4E1 Pool Blue Lined Crystal
CY1138 36AFE0 Sky Blue Lined Crystal
CY1139 718BDC Bluebell Lined Crystal
CY1140 0568A0 Ocean Blue Lined Crystal
CY1141 CEAF75 Metallic Pale Gold
CY1142 A58041 Metallic Antique Gold
CY1143 A66443 Metallic Copper
CY1144 4F352B Metallic Chocolate Brown
CY1145 C89582 Metallic Rose Gold
CY1146 93402D Metallic Cinnabar Red
CY1147 5A2730 Metallic Merlot Red
CY1148 81334B Metallic Raspberry Red
CY1149 6F6633 Metallic Olive Gold
CY1150 2B462D Metallic Forest Green
CY1151 175D4C Metallic Beetle Green
CY1152 125158 Metallic Teal
CY1153 BEBBB6 Metallic Silver
CY1154 7A776D Metallic Pewter Grey
CY1155 41484C Metallic Gunmetal Grey
CY1156 1E1F27 Metallic Raven Black
CY1157 47677D Metallic Steel Blue
CY1158 142D4A Metallic Midnight Blue
CY1159 38386B Metallic Indigo Blue
CY1160 5C3F60 Metallic Violet Iris
CY1161 D8C0A1 Matte Metallic Champagne
CY1162 B4905D Matte Metallic Old Gold
CY1163 815F40 Matte Metallic Antique Bronze
CY1164 41312B Matte Metallic Espresso Brown
CY1165 B57A6D Matte Metallic Rose Copper
CY1166 7F4538 Matte Metallic Russet Red
CY1167 5F3C4E Matte Metallic Mulberry
CY1168 AE8691 Matte Metallic Dusk Pink
CY1169 6E9A89 Matte Metallic Patina Green
CY1170 5B623F Matte Metallic Moss Green
CY1171 2D4239 Matte Metallic Pine Green
CY1172 878261 Matte Metallic Khaki Green
CY1173 B6AFAA Matte Metallic Platinum
CY1174 61636B Matte Metallic Lead Grey
CY1175 534C46 Matte Metallic Iron Grey
CY1176 2F2C28 Matte Metallic Onyx Black
CY1177 607887 Matte Metallic Storm Blue
CY1178 215C6D Matte Metallic Peacock Blue
CY1179 313A5A Matte Metallic Dark Sapphire Blue
CY1180 645672 Matte Metallic Thistle Purple
CY1181 D9CAB2 Galvanized White Gold
CY1182 CD9E4B Galvanized Yellow Gold
CY1183 CA8036 Galvanized Tiger Orange
CY1184 995B41 Galvanized Copper Penny
CY1185 D89D8E Galvanized Peach Pink
CY1186 CA6B66 Galvanized Coral Rose
CY1187 A55273 Galvanized Berry Pink
CY1188 A43434 Galvanized Crimson Red
CY1189 D5B0A9 Galvanized Champagne Rose
CY1190 97417B Galvanized Magenta
CY1191 67487C Galvanized Purple
CY1192 A989AE Galvanized Lilac Purple
CY1193 AFAF60 Galvanized Lime Gold
CY1194 70AA88 Galvanized Spearmint Green
CY1195 317458 Galvanized Emerald Green
CY1196 166460 Galvanized Teal Green
CY1197 C0C7CD Galvanized Moonlight Silver
CY1198 8BB1C0 Galvanized Ice Blue
CY1199 3B6599 Galvanized Lapis Blue
CY1200 76889C Galvanized Smoke Blue
CY1201 DEC391 Champagne Gold Plated
CY1202 D8AD5D Yellow Gold Plated
CY1203 937845 Antique Gold Plated
CY1204 685038 Dark Bronze Plated
CY1205 D0A098 Pink Gold Plated
CY1206 B37155 Copper Plated
CY1207 865140 Old Copper Plated
CY1208 603B30 Aged Copper Brown Plated
CY1209 DCDAD6 Bright Silver Plated
CY1210 B4B4AE Sterling Silver Plated
CY1211 858380 Antique Silver Plated
CY1212 585452 Oxidized Silver Plated
CY1213 9D8E85 Warm Nickel Plated
CY1214 A39CA1 Pale Palladium Plated
CY1215 383E46 Gunmetal Plated
CY1216 2A3235 Blackened Steel Plated
CY1217 528075 Verdigris Green Plated
CY1218 274B5C Petrol Blue Plated
CY1219 5D4758 Burnished Purple Plated
CY1220 A48C42 Brass Plated
CY1221 ECD3B9 Gilded Halo - First Light
CY1222 E5AA72 Gilded Halo - Sunrise
CY1223 D0954E Gilded Halo - Harvest Moon
CY1224 AD7139 Gilded Halo - Solstice
CY1225 D99893 Gilded Halo - Afterglow
CY1226 AB583A Gilded Halo - Ember
CY1227 894732 Gilded Halo - Mars
CY1228 C07685 Gilded Halo - Venus
CY1229 D0BA79 Gilded Halo - Nectar
CY1230 8C995A Gilded Halo - Meadow
CY1231 556645 Gilded Halo - Evergreen
CY1232 6BA99D Gilded Halo - Aurora
CY1233 ADC6C3 Gilded Halo - Comet
CY1234 438688 Gilded Halo - Lagoon
CY1235 2F636D Gilded Halo - Tidepool
CY1236 2F4459 Gilded Halo - Nightfall
CY1237 867FA2 Gilded Halo - Nebula
CY1238 A18465 Gilded Halo - Saturn
CY1239 6A5D80 Gilded Halo - Twilight
CY1240 403643 Gilded Halo - Eclipse
CY1241 667B76 Gilded Halo - Celestial
`,
)
