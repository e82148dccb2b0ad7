export { pointRewardRows as default } from '#content/features/groupPvp';
