import '../icons/iconFonts.css'
import './theme.css'
import './kit.css'
import './page.css'
import './helpers.css'
import { utilityStyles } from './utilities'

const utilities = new CSSStyleSheet()
utilities.replaceSync(utilityStyles)
document.adoptedStyleSheets.push(utilities)
