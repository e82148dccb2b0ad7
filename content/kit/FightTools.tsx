/*
 * Places two captioned buttons at the right edge and a chat button at the lower left.
 */
import { captions, SecondaryButton } from './buttons';
import { size } from './type';

/**
 * Both buttons use the same child names, so look up `_icon` and `_txt` within a button. Bottoms of
 * 220 and 140 leave a gap of 16.
 */
const toggle = (name: string, icon: string, bottom: number) => (
  <SecondaryButton var={name} right={20} bottom={bottom} width={170} height={64}>
    <image name="_icon" skin={icon} x={14} y={12} width={38} height={38} />
    <label name="_txt" x={50} width={112} height={60} {...captions.secondary} fontSize={size.small} />
  </SecondaryButton>
);

/** Buttons shown during a PvP fight. */
export const FightTools = () => (
  <>
    {toggle('btn_simple', 'uiRes/arena/icon_easy.png', 220)}
    {toggle('btn_assassin', 'uiRes/arena/icon_weapon_02.png', 140)}
    <button var="btn_chat" skin="uiRes/arena/btn_chat.png" left={20} bottom={40} />
  </>
);
