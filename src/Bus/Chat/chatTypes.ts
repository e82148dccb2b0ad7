/** Channel names by channel number. */
export enum ChartChanelLabel {
  综合,
  本服,
  兵团,
  组队,
  好友,
  跨服,
  系统,
}

export enum EmojiChanelLabel {
  表情,
  道具,
}
