import { Platform } from 'react-native';

const PDF_VIEWER_PAGE = 'file:///android_asset/pdf/pdf.html?';

/** Android's web view cannot draw a PDF by itself; there the host brings a page that can. Undefined where none is needed. */
export function pdfPageOf(address: string): string | undefined {
  return Platform.OS === 'android' && address.toLowerCase().endsWith('.pdf') ? PDF_VIEWER_PAGE + address : undefined;
}

/** The address of what is shown, also when that page shows it. */
export function viewedAddress(address: string): string {
  return address.startsWith(PDF_VIEWER_PAGE) ? address.slice(PDF_VIEWER_PAGE.length) : address;
}
