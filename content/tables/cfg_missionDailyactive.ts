export { activityBoxes as default } from '../dailyTasks';
