import { joystickBase, joystickKnob } from '../joystick';

export default {
  img_rod_a: joystickBase(),
  img_rod_b: joystickKnob(),
};
