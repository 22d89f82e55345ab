/*
 * Draws a bar whose width and opacity both hang on one animated number. Each new step sweeps that
 * number on from wherever it stands, in 200 ms.
 */
import { useEffect, useState } from 'react';
import { Animated, StyleSheet, useWindowDimensions } from 'react-native';
import { useTheme } from '@/store';

export type LoadStep = 'started' | 'underWay' | 'ended';

/**
 * The keys must stay in rising order, because their values become the interpolation's input range:
 * 0, 0.5, 1, 2.
 */
const POSITIONS: Record<LoadStep, number> = { started: 0.5, underWay: 1, ended: 2 };

/** Sweeps over the header while the page loads. */
export function LoadBar({ step }: { step: LoadStep }) {
  const { theme } = useTheme();
  const { width } = useWindowDimensions();
  const [position] = useState(() => new Animated.Value(0));
  useEffect(() => {
    const sweep = Animated.timing(position, { toValue: POSITIONS[step], duration: 200, useNativeDriver: false });
    // A sweep that a new step has stopped reports finished as false, and so doesn't throw the bar
    // back to 0.
    sweep.start(({ finished }) => finished && step === 'ended' && position.setValue(0));
    return () => sweep.stop();
  }, [position, step]);

  const inputRange = [0, ...Object.values(POSITIONS)];
  const look = {
    width: position.interpolate({ inputRange, outputRange: [0, 80, 220, width] }),
    opacity: position.interpolate({ inputRange, outputRange: [1, 1, 1, 0] }),
  };
  return <Animated.View style={[styles.bar, { backgroundColor: theme.secondary }, look]} />;
}

const styles = StyleSheet.create({ bar: { position: 'absolute', left: 0, top: 0, bottom: 0 } });
