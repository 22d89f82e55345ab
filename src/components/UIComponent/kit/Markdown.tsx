/*
 * Turns Markdown into native elements and hands pressed links to the caller with the address as it
 * was written. The tokenizer puts a prefix on link addresses while the text is parsed, the
 * renderer passes the marked address on when a link is pressed, and the component strips the
 * prefix just before it calls `onPressLink`. The tokenizer is shared by every instance, while
 * renderer and styles are rebuilt only when the props they come from change.
 */
import { useMemo, type ReactNode } from 'react';
import { StyleSheet, Text, View, type ImageStyle, type TextStyle } from 'react-native';
import { MarkedTokenizer, Renderer, useMarkdown, type MarkedStyles, type Token } from 'react-native-marked';
import { SystemTheme } from '@/common/theme';
import { radius, readable, space, surface, Touchable } from '../foundation';

/** The library puts a slash before an address without a scheme, such as an attachment's name. This one keeps it off. */
const AS_WRITTEN = 'written:';

/**
 * Works on a copy of the token. An image, plain text or `undefined` for no match passes through as
 * it is, because the tokenizer methods can return those too. An `href` of "report.pdf" becomes
 * "written:report.pdf", which now has a scheme.
 */
function shield<Found extends Token | undefined>(token: Found): Found {
  return token?.type === 'link' ? { ...token, href: AS_WRITTEN + token.href } : token;
}

/**
 * Reverses `shield`: "written:report.pdf" gives "report.pdf". An address that never got the prefix
 * comes back unchanged.
 */
const unshield = (address: string) => (address.startsWith(AS_WRITTEN) ? address.slice(AS_WRITTEN.length) : address);

class KitTokenizer extends MarkedTokenizer {
  override link(source: string) {
    return shield(super.link(source));
  }

  override reflink(...args: Parameters<MarkedTokenizer['reflink']>) {
    return shield(super.reflink(...args));
  }
}

/**
 * Made once, outside the component, so that `useMarkdown` gets the same object on every render.
 */
const tokenizer = new KitTokenizer();

/** Hands pressed links to `open`, where the library would send them to the system's browser. */
class KitRenderer extends Renderer {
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

  /**
   * Only the press is handled here; the picture itself still comes from the inherited `image`.
   */
  override linkImage(address: string, imageUrl: string, alt?: string, style?: ImageStyle, title?: string) {
    return (
      <Touchable key={this.getKey()} role="link" onPress={() => this.open(address)}>
        {this.image(imageUrl, alt, style, title)}
      </Touchable>
    );
  }

  /** The library's tables are as wide as the window and scroll sideways; these share the width that there is. */
  override table(header: ReactNode[][], rows: ReactNode[][][]): ReactNode {
    // The header goes in as row 0, which is how `headRow` finds it. Cells have `flex: 1`, so each
    // of three columns gets a third of the width, whatever it holds.
    return (
      <View key={this.getKey()} role="table" style={tableStyles.table}>
        {[header, ...rows].map((cells, rowIndex) => (
          <View key={rowIndex} role="row" style={[tableStyles.row, rowIndex === 0 && tableStyles.headRow]}>
            {cells.map((cell, index) => (
              <View key={index} role="cell" style={tableStyles.cell}>
                {cell}
              </View>
            ))}
          </View>
        ))}
      </View>
    );
  }
}

/**
 * `strong` and `link` spread `body` first, so their own weight, style and colour win over those of
 * `textStyle`.
 */
function stylesFor(body: TextStyle): MarkedStyles {
  return {
    text: body,
    li: body,
    em: body,
    strong: { ...body, fontWeight: 'bold' },
    strikethrough: body,
    link: { ...body, fontStyle: 'normal', color: readable(SystemTheme.m_claim_content.actions.positive.primary) },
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
  const renderer = useMemo(() => new KitRenderer((address) => onPressLink(unshield(address))), [onPressLink]);
  const styles = useMemo(() => stylesFor(textStyle), [textStyle]);
  return useMarkdown(markdown, { renderer, tokenizer, styles, colorScheme: 'light' });
}

const { border } = SystemTheme.m_claim_content;

const tableStyles = StyleSheet.create({
  table: { overflow: 'hidden', borderWidth: 0.5, borderColor: border, borderRadius: radius.sm },
  row: { flexDirection: 'row', borderBottomWidth: 1, borderBottomColor: border },
  headRow: { backgroundColor: surface.inset },
  cell: { flex: 1, padding: 6, borderRightWidth: 1, borderRightColor: border },
});
