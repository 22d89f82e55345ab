/*
 * Shows the company's banners as a looping carousel laid over the top of the home page, with a
 * default picture when there are none. The scroll position, owned by the screen, drives both the
 * fade and the moment at which the banners are taken out of the tree. Pressing a page opens its
 * banner.
 */
import { useIsFocused } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { Animated, Image, StyleSheet, useWindowDimensions } from 'react-native';
import type { Banner } from '@contract/api/home';
import { asRecords } from '@/common/json';
import { DownloadedPicture, Icon, Touchable } from '@/components/UIComponent/foundation';
import { t } from '@/i18n';
import { openBanner } from '@/services/applications/outsidePages';
import { getLocalImageSource } from '@/services/host/pictures';
import { useNavigator } from '@/services/navigation';
import { useAppSelector } from '@/store';
import { Carousel } from '@/components/UIComponent/kit/Carousel';

const SECONDS_A_PAGE = 3;
const DOT_COLOR = 'rgba(255, 255, 255, 0.7)';

/**
 * The screen pads its scrolled content by this same height, so both must use this function. A
 * window 400 wide gives 124.
 */
export const bannerHeight = (windowWidth: number) => 0.31 * windowWidth;

/** Stays at the top while the page scrolls under it, and fades away. */
export function Banners({ scrollY }: { scrollY: Animated.Value }) {
  const { width } = useWindowDimensions();
  const height = bannerHeight(width);
  // Autoplay gets 0 seconds while another screen has the focus, so the pages do not turn out of
  // sight.
  const focused = useIsFocused();
  const banners = asRecords(useAppSelector((state) => state.baseDataReducer.home_list.user?.company?.banner));

  const [faded, setFaded] = useState(false);
  // Subscribes again when the height changes, as on rotation, so the limit fits the new window.
  // The listener goes on while the component returns null, which is how the banners come back when
  // the user scrolls up.
  useEffect(() => {
    const listener = scrollY.addListener(({ value }) => setFaded(value >= height));
    return () => scrollY.removeListener(listener);
  }, [scrollY, height]);
  // Must stay below the hooks above, which have to run on every render.
  if (faded) return null;

  // With a width of 400 the banners are opaque up to 100, half faded at 112 and gone at 124, where
  // `faded` takes over. Clamping holds the opacity at 1 and 0 outside that range.
  const opacity = scrollY.interpolate({ inputRange: [width / 4, height], outputRange: [1, 0], extrapolate: 'clamp' });
  // A banner with neither picture is dropped, since it would have nothing to show and no key. If
  // none remain, the default picture is drawn instead of an empty carousel.
  const pages = banners
    .filter(({ logo, attachment_url }) => logo || attachment_url)
    .map((banner) => <BannerPage key={banner.logo || banner.attachment_url} banner={banner} height={height} />);
  return (
    <Animated.View style={[styles.top, { opacity }]}>
      {pages.length > 0 ? (
        <Carousel {...{ pages, width }} loop dotColor={DOT_COLOR} autoplaySeconds={focused ? SECONDS_A_PAGE : 0} />
      ) : (
        <Icon name="DefaultBanner" size={height} width="100%" />
      )}
    </Animated.View>
  );
}

/**
 * The fallback picture gives the page its size and stays visible until the banner's own picture
 * covers it. That one is laid over it absolutely, and a `logo` address is preferred to a
 * downloaded attachment.
 */
function BannerPage({ banner, height }: { banner: Banner; height: number }) {
  const navigator = useNavigator();
  const { logo, attachment_url } = banner;
  const look = { resizeMode: 'stretch', style: StyleSheet.absoluteFill } as const;
  return (
    <Touchable
      role="link"
      accessibilityLabel={t('Home.banner')}
      testID={getLocalImageSource(attachment_url ?? '')}
      pressedOpacity={1}
      onPress={() => openBanner(navigator, banner)}
    >
      <Icon name="DefaultBannerFallback" size={height} width="100%" />
      {logo ? <Image source={{ uri: logo }} {...look} /> : <DownloadedPicture name={attachment_url ?? ''} {...look} />}
    </Touchable>
  );
}

const styles = StyleSheet.create({ top: { position: 'absolute', top: 0, left: 0, right: 0 } });
