import { pivoted } from '#content/kit/place';
import { cell, center } from './tree';

const thick = 16;
const upright = { skin: 'uiRes/Nature/line_y.png', sizeGrid: '4,0,4,0,0', width: thick, height: cell.height };
const level = { skin: 'uiRes/Nature/line_x.png', sizeGrid: '0,4,0,4,0', width: cell.width, height: thick };
const joint = { skin: 'uiRes/Nature/joint.png', ...pivoted, ...center };

/**
 * A connector between talents. Its arms reach the centre of the next cell, so straight pieces and bends only need to
 * mark the centre of this one.
 */
export default (
  <view {...cell} mouseThrough>
    <image var="_u" x={center.x - thick / 2} y={center.y - cell.height} {...upright} />
    <image var="_d" x={center.x - thick / 2} y={center.y} {...upright} />
    <image var="_l" x={center.x - cell.width} y={center.y - thick / 2} {...level} />
    <image var="_r" x={center.x} y={center.y - thick / 2} {...level} />
    {['ctx', 'cty', '_lu', '_ld', '_ru', '_rd'].map((name) => (
      <image var={name} {...joint} />
    ))}
  </view>
);
