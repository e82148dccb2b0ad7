export { limitedGifts as default } from '../activeGifts';
