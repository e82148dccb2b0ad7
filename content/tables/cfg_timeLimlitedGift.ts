export { limitedGifts as default } from '#content/features/activeGifts';
