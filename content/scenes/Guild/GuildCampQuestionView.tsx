/*
 * Lays out one quiz question: its title and text in the upper panel, a line with the number and
 * the time, then the answers and the confirm button. Choosing an answer and confirming it are
 * separate controls.
 */
import { ColoredButton } from '#content/kit/buttons';
import { frame } from '#content/kit/frames';
import { PopUp } from '#content/kit/PopUp';
import { screen } from '#content/kit/place';
import { middle, outlined, size, text } from '#content/kit/type';

/**
 * Four answers with gaps of 10 take 4 * 76 + 3 * 10 = 334 of the list's 344 units; a fifth would
 * not fit.
 */
const row = { width: 612, height: 76 };

/**
 * Only the sizeGrid is borrowed from the row frame, not its skin, so changing that frame's margins
 * also changes how this picture stretches.
 */
const answer = (
  <box {...row}>
    <image name="bg" skin="uiRes/guildCamp/btn_expedition_selected.png" sizeGrid={frame('row').sizeGrid} {...row} />
    <label name="answer" {...row} {...middle} fontSize={size.normal} bold color={text.bright} {...outlined} />
  </box>
);

export default (
  <view {...screen}>
    <PopUp title="篝火答题" height={790}>
      <image {...frame('inset')} y={6} width={612} height={170} />
      <label
        var="question_title"
        y={20}
        width={612}
        height={40}
        {...middle}
        fontSize={size.normal}
        bold
        color={text.amber}
      />
      <label
        var="question_des"
        x={26}
        y={64}
        width={560}
        height={96}
        {...middle}
        wordWrap
        leading={8}
        fontSize={size.large}
        color={text.bright}
      />
      <label var="question_num" x={10} y={192} fontSize={22} color={text.green} />
      <label var="question_time" x={312} y={192} width={290} align="right" fontSize={22} color={text.amber} />
      <list var="choose_list" y={236} width={612} height={344} repeatX={1} spaceY={10} itemRender={answer} />
      <ColoredButton
        var="event_confirm"
        skin="uiRes/common2/ty_btn _gray_mid.png"
        label="确 定"
        centerX={0}
        y={606}
        width={240}
        height={76}
      />
    </PopUp>
  </view>
);
