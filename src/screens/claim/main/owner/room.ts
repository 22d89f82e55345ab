/*
 * Supplies the cell that the claim screen draws for `switch_handler`.
 */
import type { Room } from '../screen/types';
import { CloseFollowingCell } from './CloseFollowingCell';

export const ownerRoom: Room = { cells: { switch_handler: CloseFollowingCell } };
