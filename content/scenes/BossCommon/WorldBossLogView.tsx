/*
 * Lists who owned a boss's drops and when, one striped row per record. `noneL` covers the same
 * area with a note for an empty log, so the note should be visible only when `logList` has no
 * rows.
 */
import { EmptyNote } from '#content/kit/EmptyNote';
import { frame } from '#content/kit/frames';
import { PopUp } from '#content/kit/PopUp';
import { screen } from '#content/kit/place';
import { size, text } from '#content/kit/type';

const line = { height: 64, valign: 'middle', fontSize: size.normal } as const;

/**
 * Five rows of 64 with gaps of 6 fill the list's 344 exactly. `nickname` is `mouseEnabled` so that
 * a click on the name can be told from one on the row.
 */
const record = (
  <box width={612} height={64}>
    <image name="stripe" {...frame('inset')} width={612} height={64} alpha={0.6} />
    <label name="nickname" x={24} width={330} {...line} bold color={text.amber} mouseEnabled />
    <label name="time" x={380} width={208} {...line} align="right" color={text.normal} />
  </box>
);

export default (
  <view {...screen}>
    <PopUp title="归属记录" height={480}>
      <list var="logList" width={612} height={344} y={20} spaceY={6} itemRender={record} />
      <EmptyNote var="noneL" sign="nobody" text="还没有人获得过归属" y={60} width={612} height={344} />
    </PopUp>
  </view>
);
