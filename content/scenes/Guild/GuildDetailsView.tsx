/*
 * Shows a guild's emblem and name beside four facts, with buttons to cancel, to contact the leader
 * and to apply.
 */
import { PrimaryButton, SecondaryButton } from '#content/kit/buttons';
import { frame } from '#content/kit/frames';
import { PopUp } from '#content/kit/PopUp';
import { screen } from '#content/kit/place';
import { text } from '#content/kit/type';
import { Fact } from './parts';

/**
 * Rows start at 88 + index * 48, so at 88, 136, 184 and 232, inside the panel of 300. The spaces
 * stretch the shorter captions to about the width of four characters, so that the column looks
 * even. The second entry is passed to Fact as its name.
 */
const facts = [
  ['兵团等级', 'guild_lv'],
  ['团　　长', 'leder_name'],
  ['总 战 力', 'combat'],
  ['成员人数', 'member'],
] as const;

/** A guild's public information. */
export default (
  <view {...screen}>
    <PopUp title="兵团信息" height={520}>
      <image {...frame('inset')} width={612} height={300} alpha={0.7} />
      <image skin="uiRes/guild/emblem.png" x={24} y={56} width={180} height={180} />
      <label
        var="guild_name"
        x={232}
        y={26}
        width={360}
        height={48}
        valign="middle"
        fontSize={32}
        bold
        color={text.amber}
      />
      {facts.map(([label, name], index) => (
        <Fact label={label} name={name} x={232} y={88 + index * 48} width={360} captionWidth={130} />
      ))}
      <SecondaryButton var="btn_cancel" label="取 消" y={332} width={190} height={74} />
      <SecondaryButton var="btn_chat" label="联系团长" x={211} y={332} width={190} height={74} />
      <PrimaryButton var="btn_confirm" label="申 请" x={422} y={332} width={190} height={74} />
    </PopUp>
  </view>
);
