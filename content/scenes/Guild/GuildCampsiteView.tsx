/*
 * Presents the guild camp as two activity cards, between the level line and the buttons for the
 * settings and for entering.
 */
import { PrimaryButton, SecondaryButton } from '#content/kit/buttons';
import { frame } from '#content/kit/frames';
import { PopUp } from '#content/kit/PopUp';
import { everywhere, screen } from '#content/kit/place';
import { golden, size } from '#content/kit/type';
import { Fact, Help } from './parts';

/**
 * The id is the stem of two vars: hand gives hand_time and hand_award. The name is only the
 * visible title, and picture is a file name without folder or ending. A card is 318 high, so the
 * first, at 74, ends at 392 and the second starts at 406.
 */
const Activity = ({ id, name, picture, y }: { id: string; name: string; picture: string; y: number }) => (
  <box y={y} width={612} height={318}>
    <image {...frame('inset')} {...everywhere} />
    <image skin={`uiRes/guildCamp/${picture}.png`} x={4} y={4} />
    <label text={name} x={22} y={16} fontSize={size.title} {...golden} />
    <html var={`${id}_time`} x={24} y={238} width={550} height={30} />
    <html var={`${id}_award`} x={24} y={274} width={550} height={30} />
  </box>
);

/** The camp's benefits and its entry button. */
export default (
  <view {...screen}>
    <PopUp title="兵团营地" height={930}>
      <Fact label="营地等级" name="camp_lv" x={10} y={14} width={200} captionWidth={108} />
      <SecondaryButton var="btn_up" label="升级" x={210} y={6} width={116} height={52} />
      <Help x={560} y={8} />
      <Activity id="hand" name="篝火盛宴" picture="feast" y={74} />
      <Activity id="link" name="能量共享" picture="sharing" y={406} />
      <SecondaryButton var="setting" label="设 置" x={40} y={750} width={220} height={78} />
      <PrimaryButton var="btn_enter" label="进入营地" x={312} y={750} width={260} height={78} />
    </PopUp>
  </view>
);
