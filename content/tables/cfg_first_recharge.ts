export { firstRecharge as default } from '#content/features/activeGifts';
