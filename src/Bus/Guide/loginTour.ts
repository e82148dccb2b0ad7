/*
 * Holds a fixed guide as plain data, with its taps in the order in which the player makes them.
 */
import type { GuideStep } from '#src/config/guideStep';
import type { GuideTask } from './guideSteps';

/**
 * `more` is spread last, so an args entry in it replaces the default three as a whole, as in the
 * step that picks a server.
 */
const tap = (desc: string, view: string, path: string, more: Partial<GuideStep> = {}): GuideStep => ({
  desc,
  cmd: 'finger',
  args: ['0', view, path],
  ...more,
});

/** A test guide that goes from the login screen to the first hero. */
export const loginTour: GuideTask = {
  name: 'testGuide1',
  shipDelay: 3000,
  steps: [
    tap('点击登录按钮', 'LoginUIView', 'loginBtn'),
    tap('点击确定登录', 'LoginUIView', 'sureBtn', { delay: 500 }),
    tap('点击服务器列表', 'LoginUIView', 'svr_list_view', { delay: 500 }),
    tap('选择服务器', 'LoginUIView', 'svrList', { args: ['1', 'LoginUIView', 'svrList', 0, '0'], delay: 500 }),
    tap('点击进入游戏', 'LoginUIView', 'mBtn_Enter'),
    tap('点击创建角色', 'CreateRoleUIView', 'create_sure'),
  ],
};
