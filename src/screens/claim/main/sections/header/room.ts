import type { Room } from '../../screen/types';
import { readStaffListRows } from '../people/readPeople';
import { takeHeaderResult } from './actHeader';
import { headerCells, LeaveBalancePopUp } from './HeaderCells';
import { getHeaderDescriptionInfo, readGoodsTransportRows, readHeaderRows, readProjectRows } from './readHeader';
import { readCreditRows, readVersionRows } from './readHistory';

/** The fields of the header and of its sub-records, its earlier versions, and the credit adjustments. */
export const headerRoom: Room = {
  sections: {
    claim_header: { heading: (screen) => ({ hint: getHeaderDescriptionInfo(screen) }), rows: readHeaderRows },
    project_info: { rows: (screen) => [...readProjectRows(screen), ...readStaffListRows(screen)] },
    goods_transport_detail: { rows: readGoodsTransportRows },
    version_info: { rows: readVersionRows },
    crd_rule_result: { rows: readCreditRows },
  },
  cells: headerCells,
  Overlay: LeaveBalancePopUp,
  onHandBack: takeHeaderResult,
};
