export { tierRows as default } from '#content/features/groupPvp';
