/*
 * Maps each card's icon name to a function that draws the card when called, so building the map
 * draws none. Each `model` needs an entry in `classTones`, since the lookup is not checked.
 */
import { heroCards } from '#content/features/assistants';
import { Canvas, type Drawing } from './Canvas';
import { classTones } from './classTones';
import { headPicture } from './rendered';

/** The head of a class on a tilted golden card. */
function card(model: string): Drawing {
  const canvas = new Canvas(100, 100);
  canvas.group({ transform: 'rotate(-7 50 50)' }, () => {
    const fill = canvas.linear(['#fff1b8', '#f0b030', '#a8600c']);
    canvas.rect(14, 5, 72, 90, { fill, stroke: '#2a1a0a', strokeWidth: 2, radius: 7 });
    // Centred on the card: 19 + 62 / 2 = 50.
    canvas.place(headPicture(model, classTones[model]!), 19, 10, 62);
    canvas.rect(26, 79, 48, 4, { fill: '#4a2506', radius: 2 }).rect(34, 86, 32, 3, { fill: '#4a2506', radius: 2 });
  });
  return canvas.drawing;
}

export const heroCardPictures = Object.fromEntries(heroCards.map(({ icon, model }) => [icon, () => card(model)]));
