import { portrait } from '../cells';
import { classTones } from '../classTones';
import { headPicture } from '../rendered';

/** The heads on the main screen. They are apart from the hundreds of icons beside them, for which no login should wait. */
export default {
  ...Object.fromEntries(Object.entries(classTones).map(([model, tone]) => [`head_${model}`, headPicture(model, tone)])),
  head_icon: portrait('person', 'steel'),
};
