/** Item actions. The names match the buttons in the item popup. */
export enum funcBtn {
  use,
  equip,
  show,
  sale,
  comp,
  pushInStorage,
  pullOutStorage,
  pullOutPrayStorage,
  buy,
  wear,
  replace,
  resolve,
  strength,
  fuse,
  gain_link,
  renew,
  advanced,
}

/** Button labels in the item popup. */
export const funcBtnName: Readonly<Partial<Record<funcBtn, string>>> = {
  [funcBtn.use]: '使 用',
  [funcBtn.equip]: '装备',
  [funcBtn.show]: '展 示',
  [funcBtn.sale]: '出 售',
  [funcBtn.comp]: '合 成',
  [funcBtn.pushInStorage]: '放入仓库',
};
