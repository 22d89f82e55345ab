/*
 * Holds the table of operations that formula calls are compiled against, with operators listed
 * under their signs. Operations convert their own arguments, so callers hand over raw field
 * values. Arguments arrive already worked out, so IF, AND and OR choose between finished values
 * and don't skip any work.
 */
import { daysSpanned, HOUR, startOfDay } from '../days';
import { add, CENT_PLACES, divide, multiply, round, subtract } from '../decimal';
import { isBlank, numberOf, readNumber, textOf } from '../values';

/** Empty values, 0, FALSE and the flag "N" fail a test. */
export const holds = (value: unknown): boolean =>
  value === true || (Boolean(value) && value !== 'N' && !isBlank(value));

/** An id equals its text, and all empty values equal each other. */
const equal = (a: unknown, b: unknown) => a === b || textOf(a) === textOf(b);

/**
 * Two texts compare by character code unless `a` reads as a number; all else compares as numbers.
 * Callers look at the sign alone: 'a' against 'b' gives 0 - 1 = -1, so `<` holds.
 */
function compare(a: unknown, b: unknown): number {
  const areWords = typeof a === 'string' && typeof b === 'string' && readNumber(a) === undefined;
  return areWords ? Number(a > b) - Number(a < b) : numberOf(a) - numberOf(b);
}

/**
 * A period with a blank start or end has no length, so the result is null instead of a number.
 */
function between(measure: (start: number, end: number) => number) {
  return (start: unknown, end: unknown) =>
    isBlank(start) || isBlank(end) ? null : measure(numberOf(start), numberOf(end));
}

const MAX_PLACES = 8;
/**
 * Cuts fractions and keeps the count from 0 to 8: 2.7 becomes 2, -1 becomes 0 and 12 becomes 8.
 * Without a second argument ROUND goes to whole numbers, so ROUND(2.5) is 3.
 */
const placesOf = (value: unknown) => Math.min(MAX_PLACES, Math.max(0, Math.trunc(numberOf(value))));

type Operation = (...args: unknown[]) => unknown;

/** Everything that a formula can call, with the least and the most arguments it takes. */
export const FUNCTIONS = new Map<string, [least: number, most: number, run: Operation]>([
  ['+', [2, 2, (a, b) => add(numberOf(a), numberOf(b))]],
  ['-', [2, 2, (a, b) => subtract(numberOf(a), numberOf(b))]],
  ['*', [2, 2, (a, b) => multiply(numberOf(a), numberOf(b))]],
  ['/', [2, 2, (a, b) => (numberOf(b) === 0 ? null : divide(numberOf(a), numberOf(b)))]],
  ['==', [2, 2, equal]],
  ['!=', [2, 2, (a, b) => !equal(a, b)]],
  ['<', [2, 2, (a, b) => compare(a, b) < 0]],
  ['<=', [2, 2, (a, b) => compare(a, b) <= 0]],
  ['>', [2, 2, (a, b) => compare(a, b) > 0]],
  ['>=', [2, 2, (a, b) => compare(a, b) >= 0]],
  ['AND', [2, 2, (a, b) => holds(a) && holds(b)]],
  ['OR', [2, 2, (a, b) => holds(a) || holds(b)]],
  ['NOT', [1, 1, (a) => !holds(a)]],
  ['IF', [2, 3, (test, then, otherwise = null) => (holds(test) ? then : otherwise)]],
  ['ROUND', [1, 2, (value, places) => round(numberOf(value), placesOf(places))]],
  ['ABS', [1, 1, (value) => Math.abs(numberOf(value))]],
  ['MIN', [1, Infinity, (...values) => Math.min(...values.map(numberOf))]],
  ['MAX', [1, Infinity, (...values) => Math.max(...values.map(numberOf))]],
  ['EMPTY', [1, 1, isBlank]],
  ['IN', [2, Infinity, (value, ...choices) => choices.some((choice) => equal(value, choice))]],
  ['CONCAT', [1, Infinity, (...values) => values.map(textOf).join('')]],
  ['DAYS', [2, 2, between(daysSpanned)]],
  ['HOURS', [2, 2, between((start, end) => divide(Math.max(0, end - start), HOUR, CENT_PLACES))]],
  ['TODAY', [0, 0, () => startOfDay(Date.now())]],
  ['NOW', [0, 0, () => Date.now()]],
]);
