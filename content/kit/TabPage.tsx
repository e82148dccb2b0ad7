import type { PageMark } from '#content/art/pageMarks';
import type { Children } from '#content/jsx/jsx-runtime';
import { frame } from './frames';
import { cover, screen } from './place';
import { stretch } from './stretch';

/** Space taken by the top and bottom bars of the tabbed window. */
const [above, below] = [96, 132];
const margin = 34;
const room = { top: above + margin, bottom: below + margin };

/** A faint sign for the bare part of a page. Code hides it while the list covers it. */
export const Mark = ({ sign, bottom }: { sign: PageMark; bottom: number }) => (
  <image var="page_mark" skin={`uiRes/imgs/mark_${sign}.png`} width={300} height={300} centerX={0} bottom={bottom} />
);

interface TabPageSettings {
  children: Children;
  closes?: boolean;
  /** The `y` values at which a fixed layout stretches on a tall screen. See `stretch`. */
  stretchAt?: readonly number[];
  /** A `Mark` at the bottom, for a page whose list may be short. */
  mark?: PageMark;
}

/**
 * A page of a tabbed window. Its content is 680 points wide and at least 1038 high. It grows on tall screens, so anchor
 * nodes that should fill it with `top` and `bottom`. With `closes`, a tap outside calls the view's `onClickMask`.
 */
export function TabPage({ children, closes = false, stretchAt = [], mark }: TabPageSettings) {
  return (
    <>
      <image
        name={closes ? 'UImask' : 'bg'}
        {...frame('mask')}
        {...cover}
        mouseEnabled={closes || undefined}
        ignoresSecondTap={closes || undefined}
      />
      <image
        {...frame('panel')}
        centerX={0}
        width={740}
        top={above}
        bottom={below}
        mouseEnabled={closes || undefined}
      />
      {mark && <Mark sign={mark} bottom={below + 50} />}
      <box centerX={0} width={680} {...room} layoutHeight={screen.height - room.top - room.bottom} mouseThrough>
        {stretch(children, stretchAt)}
      </box>
    </>
  );
}
