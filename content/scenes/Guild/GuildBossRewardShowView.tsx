/*
 * Builds the boss reward pop-up from one array, with a banner, a caption and a reward strip for
 * each entry.
 */
import { frame } from '#content/kit/frames';
import { PopUp } from '#content/kit/PopUp';
import { screen } from '#content/kit/place';
import { middle, outlined, size, text } from '#content/kit/type';
import { Rewards } from './parts';

/**
 * The order matters: the first three entries take the skins numbered 01 to 03, the last takes the
 * shared row frame, and the reward strips are named list1 to list4.
 */
const captions = ['伤害第一', '伤害第二', '伤害第三', '最后一击'];
/**
 * Boxes start every 124 + 8 = 132 units, at 6, 138, 270 and 402.
 */
const height = 124;

/** Rewards for the top guilds and for the last hit. */
export default (
  <view {...screen}>
    <PopUp title="奖励总览" height={630}>
      {captions.map((caption, index) => (
        <box y={6 + index * (height + 8)} width={612} height={height}>
          <image
            {...(index < 3
              ? { skin: `uiRes/guild/lab_sects_list_0${index + 1}.png`, sizeGrid: '20,24,20,24,0' }
              : frame('row'))}
            width={612}
            height={height}
          />
          <label
            text={caption}
            width={190}
            height={height}
            {...middle}
            fontSize={size.large}
            bold
            color={text.bright}
            {...outlined}
          />
          <Rewards name={`list${index + 1}`} x={200} y={16} width={396} />
        </box>
      ))}
    </PopUp>
  </view>
);
