export { dailyRows as default } from '#content/dailyTasks';
