import { Component, type ReactNode } from 'react';
import { Failed } from '@/components/UIComponent/Loaded';
import { ScreenFrame } from '@/components/UIComponent/ScreenFrame';
import { t } from '@/i18n';

/** A screen that can't be drawn takes only itself down: the screens beneath it keep what was entered there. */
export class ScreenBoundary extends Component<{ children: ReactNode }, { broken: boolean }> {
  override state = { broken: false };

  static getDerivedStateFromError() {
    return { broken: true };
  }

  override render() {
    if (!this.state.broken) return this.props.children;
    return (
      <ScreenFrame>
        <Failed text={t('Screen.failed')} onRetry={() => this.setState({ broken: false })} />
      </ScreenFrame>
    );
  }
}
