/** The notice opens automatically once for each new id. */
export const notice = {
  id: 1,
  text: `[color=#f0a93a][b]欢迎来到曙光城[/b][/color]

幸存者，城墙上的灯还亮着，街上有人等你。

[color=#c9d6e2]今日可做的事[/color]
· 创建角色，选择你的基因职业
· 与指挥官林岚交谈，领取第一个任务
· 在城中走走，和其他幸存者打个招呼

[color=#c9d6e2]在城中行走[/color]
· 点一下地面，走到那里
· 按住并拖动，随意转向
· 点一下任务栏，自动前往任务地点

[color=#8496a9]本服务器在本机运行。[/color]`,
};
