/*
 * Draws a round avatar in layers: the initials on a coloured disc, then the picture, a highlight
 * ring and a badge. Later children cover earlier ones, so their order matters. The initials are
 * drawn even when there is a picture, and show until it has loaded over them.
 */
import { Image, StyleSheet, View } from 'react-native';
import type { Maybe } from '@contract/base';
import type { IconName } from '@/common/icons';
import { getLocalImageSource } from '@/services/host/pictures';
import { useTheme } from '@/store';
import { Icon, ink, radius as corners, surface, Text } from '../foundation';

interface WorkflowUserIconProps {
  /** The initials. */
  name?: string;
  /**
   * Half the side of the circle: 20 gives a box 40 wide and 40 high.
   */
  radius: number;
  fontSize?: number;
  attachmentUrl?: Maybe<string>;
  highlighted?: boolean;
  /**
   * Colours the outer ring and has no effect without highlighted; the theme's primary colour
   * stands in when it is missing.
   */
  maskedColor?: string;
  /** Sits on the lower corner. */
  badge?: IconName;
}

/** The host may still be downloading the picture, so a drawing in a later second loads the file again. */
function pictureKey(uri: string): string {
  // Clock times of 12300 ms and 12900 ms both end the key in 12, while 13000 ms ends it in 13. A
  // changed key makes React mount a new image.
  return `${uri}_${Math.floor(Date.now() / 1000)}`;
}

export function WorkflowUserIcon(props: WorkflowUserIconProps) {
  const { name, radius, fontSize = 15, attachmentUrl, badge } = props;
  const { primary } = useTheme().action.positive;
  const uri = attachmentUrl ? getLocalImageSource(attachmentUrl) : undefined;
  // The circle has a fixed size, so the text ignores the system's font scale and shrinks to fit
  // its one line.
  return (
    <View aria-hidden style={[styles.circle, { width: 2 * radius, height: 2 * radius, backgroundColor: primary }]}>
      <Text
        numberOfLines={1}
        adjustsFontSizeToFit
        allowFontScaling={false}
        weight="bold"
        color={ink.inverse}
        style={{ fontSize, lineHeight: 1.4 * fontSize }}
      >
        {name}
      </Text>
      {uri && <Image key={pictureKey(uri)} source={{ uri }} style={styles.cover} />}
      {props.highlighted && (
        <View style={[styles.cover, styles.ring, { borderColor: props.maskedColor ?? primary }]}>
          <View style={[styles.cover, styles.ring]} />
        </View>
      )}
      {badge && <Icon name={badge} size={16} style={styles.badge} />}
    </View>
  );
}

/**
 * In a highlight the outer ring gets its own borderColor, while the inner one lies within that
 * border and keeps the card colour, which sets the ring off from the picture.
 */
const styles = StyleSheet.create({
  circle: { alignItems: 'center', justifyContent: 'center', borderRadius: corners.round },
  cover: { ...StyleSheet.absoluteFill, borderRadius: corners.round },
  ring: { borderWidth: 2, borderColor: surface.card },
  badge: { position: 'absolute', right: -3, bottom: -2, borderRadius: corners.round, backgroundColor: surface.card },
});
