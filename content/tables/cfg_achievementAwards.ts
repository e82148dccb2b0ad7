export { pointAwards as default } from '#content/features/achievements';
