import type { Room } from '../../screen/types';
import { importPickedExpenses } from './actExpenses';

/** Where lines come from, other than the user's hand. Its buttons stand in the sections of the lines room. */
export const importsRoom: Room = { answers: { expense_id: importPickedExpenses } };
