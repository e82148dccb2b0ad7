export { firstRecharge as default } from '#content/activeGifts';
