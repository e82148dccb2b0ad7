/** Where a button stands. */
const place = {
  bottom: 1,
  right: 2,
  left: 3,
  more: 4,
  buff: 6,
  vip: 8,
  switch: 10,
  pool: 11,
  friends: 12,
  mail: 13,
  stronger: 14,
};

/** Where it is shown. */
const show = { city: 0, both: 2 };

const icon = (name: string) => `uiRes/main-view/icon_sys_${name}.png`;

export default [
  { id: 100, name: '基因', icon: icon('jiyin'), local: place.bottom, sort: 1, fixed: 1, show: show.both },
  { id: 101, name: '角色', icon: icon('juese'), local: place.bottom, sort: 2, fixed: 1, show: show.both },
  { id: 300, name: '世界首领', icon: icon('shijieboss'), local: place.right, sort: 2, show: show.city },
  { id: 304, name: '日常', icon: icon('meirijiangli'), local: place.left, sort: 1, fixed: 1, show: show.both },
  { id: 307, name: '公会', icon: icon('gonghui'), local: place.bottom, sort: 3, fixed: 1, show: show.both },
  { id: 314, name: '竞技场', icon: icon('huangyejingjichang'), local: place.right, sort: 1, fixed: 1, show: show.city },
  { id: 400, name: '锻造', icon: icon('zhuangbeiqianghua'), local: place.more, sort: 1, fixed: 1, show: show.both },
  { id: 406, name: '座驾', icon: icon('zuojia'), local: place.more, sort: 2, fixed: 1, show: show.both },
  { id: 408, name: '无人机', icon: icon('anqi'), local: place.more, sort: 3, fixed: 1, show: show.both },
  { id: 600, name: '增益', icon: icon('zengyi'), local: place.buff, sort: 1, show: show.both },
  { id: 800, name: '贵宾', icon: icon('guibin'), local: place.vip, sort: 1, show: show.both },
  { id: 902, name: '变强', icon: icon('bianqiang'), local: place.stronger, sort: 1, show: show.both },
  { id: 1000, name: '主城', icon: icon('zhucheng'), local: place.switch, sort: 1, fixed: 1, show: show.both },
  { id: 1001, name: '野外', icon: icon('yewai'), local: place.switch, sort: 2, fixed: 1, show: show.both },
  { id: 1100, name: '经验池', icon: icon('jingyanchi'), local: place.pool, sort: 1, fixed: 1, show: show.both },
  { id: 1200, name: '好友', icon: icon('haoyouliebiao'), local: place.friends, sort: 1, show: show.both },
  { id: 1300, name: '邮件', icon: icon('youjian'), local: place.mail, sort: 1, show: show.both },
] satisfies Tables['cfg_mainuibutton'][];
