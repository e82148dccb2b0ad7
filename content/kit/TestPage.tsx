import type { Children } from '../jsx/jsx-runtime';
import { frame } from './frames';

/** A page below the frame of a tabbed window, with room for 700 × 1060 points. */
export function TestPage({ children }: { children: Children }) {
  return (
    <>
      <image name="bg" {...frame('mask')} width={750} height={1334} />
      <box name="main_box" width={750} height={1334}>
        <image {...frame('panel')} x={5} y={96} width={740} height={1106} />
        <box x={35} y={130} width={680} height={1040} mouseThrough>
          {children}
        </box>
      </box>
    </>
  );
}
