export { achievements as default } from '#content/achievements';
