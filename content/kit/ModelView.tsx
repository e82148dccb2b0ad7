import type { JSX } from '#content/jsx/jsx-runtime';

type ModelViewSettings = Omit<JSX.IntrinsicElements['image'], 'var'> & {
  /** Variable name of the image, which carries the script. */
  name: string;
  /** Lets the player rotate the model by dragging. */
  turns?: boolean;
  /** Camera position in metres from the model's feet, rotation in degrees and field of view in degrees. */
  camera: { place: readonly number[]; turn?: readonly number[]; field: number };
};

/** Shows the 3D models that the screen's code selects. */
export const ModelView = ({ name, turns, camera, ...settings }: ModelViewSettings) => (
  <image
    var={name}
    {...settings}
    scripts={[
      {
        runtime: 'Bus/Common/UID3ModelShowComp',
        props: {
          renderTarget: `@${name}`,
          enableCtrlModel: turns,
          cameraPos: camera.place,
          // All screens share one camera, which would keep the turn of the last one.
          cameraRot: camera.turn ?? [0, 0, 0],
          cameraField: camera.field,
        },
      },
    ]}
  />
);
