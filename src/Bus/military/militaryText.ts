/** Ids of the feature's texts. */
export const MilitaryText = {
  title: 54200,
  noTask: 54201,
  tasksOpen: 54202,
  levelTooLow: 54203,
  powerTooLow: 54204,
  itemMissing: 54205,
  /** Placeholders: $0 heroes of level $1. */
  taskCondition: 54206,
  /** Placeholder: $0 is the task's number, counted from 1. */
  taskNumber: 54207,
} as const;
