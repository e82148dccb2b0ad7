import { Box, Image, Label, set } from '#engine';

const font = 'Microsoft YaHei';

/** A cell with an attribute and its value. The list item's fields fill the children of the same name. */
export class RoleAttrCell extends Box {
  constructor() {
    super();
    this.size(250, 24);
    const text = { font, fontSize: 22, height: 24, align: 'left' } as const;
    this.addChildren(
      set(new Image(), { name: 'bg', width: 250, height: 24, sizeGrid: '2,2,2,2,1', visible: false }),
      set(new Image(), { name: 'icon', width: 25, height: 25 }),
      set(new Label(), { ...text, name: 'name', color: '#7897C2', x: 35, width: 100 }),
      set(new Label(), { ...text, name: 'val', color: '#FFFFFF', x: 150, width: 120 }),
    );
  }
}
