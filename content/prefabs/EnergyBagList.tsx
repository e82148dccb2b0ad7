import { StoneCell } from '../scenes/EnergyStone/parts';

/** A page of the energy stones' bag: six rows of five. */
export default (
  <list
    grow={1}
    spreadsRows
    enlargesCells
    width={647}
    height={796}
    repeatX={5}
    repeatY={6}
    spaceX={45}
    spaceY={48}
    itemRender={<StoneCell />}
  />
);
