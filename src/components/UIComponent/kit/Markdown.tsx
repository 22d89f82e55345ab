import { useMemo, type ReactNode } from 'react';
import { Text, type ImageStyle, type TextStyle } from 'react-native';
import { Renderer, useMarkdown, type MarkedStyles } from 'react-native-marked';
import { SystemTheme } from '@/common/theme';
import { space, Touchable } from '../foundation';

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

function stylesFor(body: TextStyle): MarkedStyles {
  return {
    text: body,
    li: body,
    em: body,
    strong: { ...body, fontWeight: 'bold' },
    strikethrough: body,
    link: { ...body, fontStyle: 'normal', color: SystemTheme.m_claim_content.actions.positive.primary },
    paragraph: { paddingVertical: space.xxs },
  };
}

interface MarkdownProps {
  markdown: string;
  /** The text is parsed again whenever `textStyle` or `onPressLink` is a new one. */
  textStyle: TextStyle;
  onPressLink: (address: string) => unknown;
}

export function Markdown({ markdown, textStyle, onPressLink }: MarkdownProps) {
  const renderer = useMemo(() => new LinkRenderer(onPressLink), [onPressLink]);
  const styles = useMemo(() => stylesFor(textStyle), [textStyle]);
  return useMarkdown(markdown, { renderer, styles, colorScheme: 'light' });
}
