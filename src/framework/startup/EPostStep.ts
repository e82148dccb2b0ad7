/** Start-up milestones that are reported to the API server. */
export enum EPostStep {
  init = 1,
  sdk,
  loadCreate,
  create,
  enterGame,
  fight,
  netWeak,
  crash,
  updateSuccess,
  updateFail,
}
