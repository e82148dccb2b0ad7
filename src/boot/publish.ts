/*
 * Puts a fixed set of UI and framework classes on the global object as a side effect of being
 * imported. It exports nothing, so a plain import is enough to run it.
 */
import { bindTypeToGlobal } from '#src/framework/app/binders';
import { Module } from '#src/framework/app/Module';
import { EPostStep } from '#src/framework/startup/EPostStep';
import { LoadingUIViewV2 } from '#src/framework/startup/LoadingUIViewV2';
import { UIBase, UIButton, UICombox, UIInput, UILabel } from '#src/ui/labels/UIBase';
import { UIParent } from '#src/ui/labels/UIParent';
import { LayerType } from '#src/ui/layers/LayerType';
import { HtmlUtil } from '#src/ui/text/HtmlUtil';
import { UBBParser } from '#src/ui/text/UBBParser';
import { LUIBaseComp, UIBaseComp } from '#src/ui/view/UIBaseComp';
import { UIPanel } from '#src/ui/view/UIPanel';
import { WaitChangeUIView } from '#src/ui/wait/WaitChangeUIView';

/** Exposed as globals for the console and for extra page scripts. The two programs import these as modules. */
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

// The global name is the key in `published`, not the name of the class itself, which a minifier
// may change. Renaming a key therefore renames the global that page scripts see.
for (const [name, type] of Object.entries(published)) bindTypeToGlobal(name)(type);
