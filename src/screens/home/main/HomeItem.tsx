/*
 * Draws one application as a cell with a picture, a name and perhaps a badge, all inside one
 * touchable. The picture is the company's logo where there is one, and otherwise a host picture on
 * a coloured tile. The picture, the name, the styles and the sizes are exported separately, so
 * that other layouts can be built from the same pieces.
 */
import { useState, type ReactNode } from 'react';
import { Image, StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import type { Application } from '@contract/api/home';
import type { HostPictureName } from '@contract/host';
import { BAR_TEXT_SCALE, font, HostPicture, space, Touchable } from '@/components/UIComponent/foundation';
import { FittedText } from '@/components/UIComponent/kit/FittedText';
import { useTheme } from '@/store';
import { GRID_COLUMNS } from './readGrid';

export const PLAIN_PICTURE: HostPictureName = 'ico_basic';

/**
 * A window 400 wide with four columns has cells of 100 and so pictures of 42.
 */
export const pictureSide = (cellSize: number) => 0.42 * cellSize;

/**
 * `size` sets the least height of the cell and the side of its picture, but not its width, which
 * is a percentage in `homeItemStyles.cell`. A caller works it out from the same GRID_COLUMNS to
 * get square cells.
 */
interface HomeItemProps {
  application: Application;
  size: number;
  onPress: () => unknown;
  style?: StyleProp<ViewStyle>;
  /** A badge. */
  children?: ReactNode;
}

/**
 * The caller's `style` comes last and can replace the cell's width or least height. Children are
 * drawn after the name, inside the touchable, so pressing a badge presses the cell.
 */
export function HomeItem({ application, size, onPress, style, children }: HomeItemProps) {
  return (
    <Touchable
      testID={`HOME_${application.key_value}`}
      onPress={onPress}
      style={[homeItemStyles.cell, { minHeight: size }, style]}
    >
      <ApplicationPicture application={application} side={pictureSide(size)} />
      <ApplicationName application={application} />
      {children}
    </Touchable>
  );
}

/** The most that a name takes at the usual text size. */
export const NAMES_HEIGHT = 2 * font.body.lineHeight;

/** Its first word has a line to itself, so that a long one is drawn smaller rather than broken. */
export function ApplicationName({ application }: Pick<HomeItemProps, 'application'>) {
  // `replace` with a text changes only the first space: "My Travel Requests" becomes "My" above
  // "Travel Requests". A name without a space stays as it is.
  return (
    <FittedText align="center" maxFontSizeMultiplier={BAR_TEXT_SCALE}>
      {application.name?.replace(' ', '\n')}
    </FittedText>
  );
}

/**
 * `tintsLogo` matters only to a logo, which keeps its own colours unless this is set and the
 * application has a `tint_color`. A tile's picture is given the tint either way.
 */
interface PictureProps {
  application: Application;
  side: number;
  tintsLogo?: boolean;
}

/**
 * An empty `logo` counts as none and leads to the tile.
 */
export function ApplicationPicture(props: PictureProps) {
  return props.application.logo ? <Logo {...props} /> : <Tile {...props} />;
}

/**
 * The proportions follow the side: 42 gives a corner radius of 12.6 and a picture of 25.2. An
 * empty background colour falls back to the theme's, as `||` is used and not `??`.
 */
function Tile({ application: { icon, tint_color, background_color }, side }: PictureProps) {
  const { secondary } = useTheme().theme;
  const face = { width: side, height: side, borderRadius: 0.3 * side, backgroundColor: background_color || secondary };
  return (
    <View style={[homeItemStyles.centred, face]}>
      <HostPicture name={icon} fallback={PLAIN_PICTURE} size={0.6 * side} color={tint_color} />
    </View>
  );
}

/** The host's picture stands in until the company's own has arrived. */
function Logo({ application: { logo, icon, tint_color }, side, tintsLogo }: PictureProps) {
  // Only a successful load sets this, so a logo that cannot be fetched leaves the host's picture
  // in place. Both fill the same square, and the cell does not move when one replaces the other.
  const [loaded, setLoaded] = useState(false);
  return (
    <View style={{ width: side, height: side }}>
      {!loaded && <HostPicture name={icon} fallback={PLAIN_PICTURE} size={side} />}
      <Image
        source={{ uri: logo }}
        resizeMode="contain"
        tintColor={(tintsLogo && tint_color) || undefined}
        onLoad={() => setLoaded(true)}
        style={StyleSheet.absoluteFill}
      />
    </View>
  );
}

/**
 * The width comes from the number of columns, so that a wrapping row holds exactly that many
 * cells; horizontal margins would make the last one wrap.
 */
export const homeItemStyles = StyleSheet.create({
  cell: {
    width: `${100 / GRID_COLUMNS}%`,
    alignItems: 'center',
    gap: 6,
    paddingTop: space.md,
    paddingHorizontal: space.xs,
  },
  centred: { alignItems: 'center', justifyContent: 'center' },
});
