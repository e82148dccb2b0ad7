export { firstRecharge as default } from '../activeGifts';
