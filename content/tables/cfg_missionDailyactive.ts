export { activityBoxes as default } from '#content/features/dailyTasks';
