import { type DisplayNode, Image, Label } from '#engine';

// For cells and boxes whose children a scene names. One that a scene leaves out is no fault.

export const showNode = (parent: DisplayNode, name: string, isShown: boolean): void => {
  const child = parent.getChildByName(name);
  if (child) child.visible = isShown;
};

export const showSkin = (parent: DisplayNode, name: string, skin: string): void => {
  const image = parent.getChildByName(name);
  if (image instanceof Image) image.skin = skin;
};

export const showText = (parent: DisplayNode, name: string, text: string): void => {
  const label = parent.getChildByName(name);
  if (label instanceof Label) label.text = text;
};
