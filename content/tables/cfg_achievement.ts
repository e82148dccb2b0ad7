export { achievements as default } from '#content/features/achievements';
