import { _ShowNativePicker_ } from '@/services/host/pickers';
import { notBuilt } from '@/services/notBuilt';

export const addDelivery = () => notBuilt('adding a delivery');
export const scanDelivery = () => _ShowNativePicker_(null, 'deliveries', 'scan_bar_code', null);
export const editStaffList = () => notBuilt('assigning people to a project');
export const editClaimShare = () => notBuilt('sharing the document');
