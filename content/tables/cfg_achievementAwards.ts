export { pointAwards as default } from '#content/achievements';
