import { corvel } from './corvel'
import { miyukiDelica } from './miyuki-delica'
import { preciosa } from './preciosa'
import { toho } from './toho'

/** The catalogues in the order in which a colour is looked up. */
export const makers = { Miyuki: miyukiDelica, Toho: toho, Preciosa: preciosa, Corvel: corvel }
