export { activityBoxes as default } from '#content/dailyTasks';
