/** Grids and web pages flash their scroll indicators on iOS alone, and a drop-down those of its options once they show. */
import { attempt } from "../../framework/bridge/log.ts";
import {
  MobileVylUiDropDownControl,
  MobileVylUiGridView,
  type MobileVylUiView,
  MobileVylUiWebView,
} from "../../framework/ui.ts";
import { extend } from "./extend.ts";

declare module "../../framework/controls/MobileVylUiWebView.ts" {
  interface MobileVylUiWebView {
    FlashScrollIndicators(): void;
  }
}
declare module "../../framework/controls/MobileVylUiDropDownControl.ts" {
  namespace MobileVylUiDropDownControl {
    /** The framework's own operation. */
    let _OrigOpenOptions: (this: MobileVylUiDropDownControl) => void;
  }
}

/** As far as it is used here. */
interface IosScrollView {
  flashScrollIndicators(): void;
}

function flash(view: MobileVylUiView, findScrollView: (nativeView: any) => IosScrollView): void {
  const nativeView = view.GetPlatformTarget();
  if (!nativeView || !view.IsIosPlatform()) return;
  attempt("flashing scroll indicators", () => findScrollView(nativeView).flashScrollIndicators());
}

export function addScrollIndicators(): void {
  extend(MobileVylUiGridView, {
    FlashScrollIndicators() {
      flash(this, (grid) => grid);
    },
  });
  extend(MobileVylUiWebView, {
    FlashScrollIndicators() {
      flash(this, (web) => web.scrollView);
    },
  });
  MobileVylUiDropDownControl._OrigOpenOptions = MobileVylUiDropDownControl.prototype.OpenOptions;
  extend(MobileVylUiDropDownControl, {
    OpenOptions() {
      MobileVylUiDropDownControl._OrigOpenOptions.call(this);
      this._CallLater(() => this.m_optionsListView?.FlashScrollIndicators());
    },
  });
}
