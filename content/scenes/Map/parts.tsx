import type { Children } from '#content/jsx/jsx-runtime';
import { Mask } from '#content/kit/Mask';
import { everywhere } from '#content/kit/place';

interface LandSettings {
  size: { width: number; height: number };
  children: Children;
}

/** A draggable map. The picture is taller than the design size, and taller screens show more of it. */
export const Land = ({ size, children }: LandSettings) => (
  <>
    <Mask alpha={1} />
    <panel var="map_panel" {...everywhere} hScrollBarSkin="">
      <box var="parent_box" {...size} centerY={0} mouseThrough>
        {children}
      </box>
    </panel>
  </>
);

export const backButton = (
  <button var="btn_close" skin="uiRes/common1/btn_back.png" x={28} bottom={44} width={88} height={88} />
);
