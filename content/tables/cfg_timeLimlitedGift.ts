export { limitedGifts as default } from '#content/activeGifts';
