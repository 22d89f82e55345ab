import { useMemo, type ReactNode } from 'react';
import { Text, type ImageStyle, type TextStyle } from 'react-native';
import { Renderer, useMarkdown, type MarkedStyles } from 'react-native-marked';
import { SystemTheme } from '@/common/theme';
import { NavigationPageType, useNavigator } from '@/services/navigation';
import { font, ink, space, Touchable } from '../foundation';
import { resolveExternalLink } from './externalLink';

/** Hands pressed links to `open`, where the library would send them to the system's browser. */
class LinkRenderer extends Renderer {
  constructor(private readonly open: (address: string) => unknown) {
    super();
  }

  override link(children: string | ReactNode[], address: string, style?: TextStyle) {
    return (
      <Text key={this.getKey()} role="link" onPress={() => this.open(address)} style={style}>
        {children}
      </Text>
    );
  }

  override linkImage(address: string, imageUrl: string, alt?: string, style?: ImageStyle, title?: string) {
    return (
      <Touchable key={this.getKey()} role="link" onPress={() => this.open(address)}>
        {this.image(imageUrl, alt, style, title)}
      </Touchable>
    );
  }
}

const body = { ...font.caption, color: ink.normal };

const styles: MarkedStyles = {
  text: body,
  li: body,
  em: body,
  strong: body,
  strikethrough: body,
  link: { ...body, fontStyle: 'normal', color: SystemTheme.m_claim_content.actions.positive.primary },
  paragraph: { paddingVertical: space.xxs },
};

/** A section's description. Its links are resolved by the server and open in the app. */
export function MarkdownDescription({ markdown, modal }: { markdown: string; modal: boolean }) {
  const navigator = useNavigator();
  const renderer = useMemo(
    () =>
      new LinkRenderer(async (address) => {
        const source = await resolveExternalLink(address);
        if (source) navigator.push(NavigationPageType.WebView, { ModalFlag: modal, source });
      }),
    [navigator, modal],
  );
  return useMarkdown(markdown, { renderer, styles, colorScheme: 'light' });
}
