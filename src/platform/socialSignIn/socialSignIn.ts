export { openIdSignIn as socialSignIn } from './openIdSignIn'
