export { seasonRewardRows as default } from '#content/features/groupPvp';
