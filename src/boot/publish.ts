import { bindTypeToGlobal } from '../framework/app/binders';
import { Module } from '../framework/app/Module';
import { EPostStep } from '../framework/startup/EPostStep';
import { LoadingUIViewV2 } from '../framework/startup/LoadingUIViewV2';
import { UIBase, UIButton, UICombox, UIInput, UILabel } from '../ui/labels/UIBase';
import { UIParent } from '../ui/labels/UIParent';
import { LayerType } from '../ui/layers/LayerType';
import { HtmlUtil } from '../ui/text/HtmlUtil';
import { UBBParser } from '../ui/text/UBBParser';
import { LUIBaseComp, UIBaseComp } from '../ui/view/UIBaseComp';
import { UIPanel } from '../ui/view/UIPanel';
import { WaitChangeUIView } from '../ui/wait/WaitChangeUIView';

/** For the console, and for scripts that a page loads beside the two programs, which import these as modules. */
const published = {
  WaitChangeUIView,
  LoadingUIViewV2,
  LayerType,
  UIPanel,
  UIParent,
  UIBase,
  UILabel,
  UIButton,
  UICombox,
  UIInput,
  UIBaseComp,
  LUIBaseComp,
  UBBParser,
  HtmlUtil,
  Module,
  EPostStep,
};

for (const [name, type] of Object.entries(published)) bindTypeToGlobal(name)(type);
