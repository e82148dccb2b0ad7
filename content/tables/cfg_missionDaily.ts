export { dailyRows as default } from '../dailyTasks';
