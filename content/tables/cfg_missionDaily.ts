export { dailyRows as default } from '#content/features/dailyTasks';
