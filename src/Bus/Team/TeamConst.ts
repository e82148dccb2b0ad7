import { MainButton } from '#src/config/buttonIds';

export const TeamConst = {
  /** Row of cfg_uiview. */
  viewId: 392008 as ViewId,
  /** Row of cfg_functionopen. */
  funcId: 382101 as FuncId,
  /** Row of cfg_general: seconds between two refreshes of the list of teams. */
  teamListRefreshTimeId: 14,

  /** Buttons of the main screen. */
  teamBtnId: MainButton.team,
  inviteInfoBtnId: MainButton.teamInvitations,

  applyBtnEnableSkin: 'uiRes/common2/ty_btn_yellow_small.png',
  applyBtnUnableSkin: 'uiRes/common2/ty_btn_gray_small.png',
  defaultHeadIcon: 'uiRes/common2/ty_lab_head.png',

  canApplyBtnStr: '申请加入',
  applyedBtnStr: '已申请',
  refreshBtnStr: '刷新{0}',
  powerStr: '总战力:{0}',
  outLineMemberNameStr: '{0}(离线)',
  kickOutBtnStr: '请出队伍',
  leaveTeamBtnStr: '退出',
  inviteBtnStr: '邀请入队',
  invitePlayerBtnStr: '邀请',
  isInvitedBtnStr: '已邀请',
  selectCopyTipsStr: "当前队伍目标副本是：[color='#FCD035']{0}[-]<br/> 确定要切换到[color='#62E643']{1}[-]吗？",
} as const;
