/*
 * Builds the set of handlers that run a story's steps, keyed by node type. The handlers keep state
 * between steps, such as characters, timers and variables, and find each other through the story
 * manager's getNode. They therefore have to come from the same call: a second call gives a set
 * with no characters in it. Handlers based on Node_Time each have their own timer list, so a timer
 * id is valid only in the handler that created it.
 */
import { StoryNodeID } from '../graph';
import { Node_Animator } from './Node_Animator';
import type { Node_Base } from './Node_Base';
import { Node_Battle } from './Node_Battle';
import { Node_Bind } from './Node_Bind';
import { Node_Bubble } from './Node_Bubble';
import { Node_Camera } from './Node_Camera';
import { Node_Destroy } from './Node_Destroy';
import { Node_Dialog } from './Node_Dialog';
import { Node_Effect } from './Node_Effect';
import { Node_Hide } from './Node_Hide';
import { Node_Model } from './Node_Model';
import { Node_Mouse } from './Node_Mouse';
import { Node_Move } from './Node_Move';
import { Node_Time } from './Node_Time';
import { Node_TimeScale } from './Node_TimeScale';
import { Node_Transition } from './Node_Transition';
import { Node_Variables } from './Node_Variables';
import { Node_Vibrate } from './Node_Vibrate';
import { Node_Word } from './Node_Word';

/** Creates the handler for each node type. The manager itself ends stories and opens screens. */
export const makeNodes = () => ({
  [StoryNodeID.MODEL]: new Node_Model(),
  [StoryNodeID.EFFECT]: new Node_Effect(),
  [StoryNodeID.ANIMATOR]: new Node_Animator(),
  [StoryNodeID.MOVE]: new Node_Move(),
  [StoryNodeID.MOUSE]: new Node_Mouse(),
  [StoryNodeID.BUBBLE]: new Node_Bubble(),
  [StoryNodeID.DIALOG]: new Node_Dialog(),
  [StoryNodeID.BATTLE]: new Node_Battle(),
  [StoryNodeID.CAMERA]: new Node_Camera(),
  [StoryNodeID.TIME]: new Node_Time(),
  [StoryNodeID.DESTROY]: new Node_Destroy(),
  [StoryNodeID.BIND]: new Node_Bind(),
  [StoryNodeID.TRANSITION]: new Node_Transition(),
  [StoryNodeID.TIMESCALE]: new Node_TimeScale(),
  [StoryNodeID.VIBRATE]: new Node_Vibrate(),
  [StoryNodeID.WORD]: new Node_Word(),
  [StoryNodeID.VARIABLES]: new Node_Variables(),
  [StoryNodeID.HIDEMODEL]: new Node_Hide(),
});

/**
 * Derived from the object above, so a new entry there appears here too, and the MODEL key keeps
 * its exact class with methods such as getIEntities.
 */
export type StoryNodes = ReturnType<typeof makeNodes>;
export type { Node_Base };
