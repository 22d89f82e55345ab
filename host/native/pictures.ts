/*
 * Chooses a drawing and a colour for a picture by its name. `pictureNamed` goes through the table
 * from the top and takes the first row whose pattern occurs anywhere in the lower-cased name, so
 * the order of the rows is part of the rule.
 */
import {
  BedDouble,
  BookOpen,
  BriefcaseBusiness,
  CalendarDays,
  Camera,
  CarTaxiFront,
  ChartPie,
  FilePen,
  FileText,
  Fuel,
  Gift,
  HandCoins,
  LayoutGrid,
  MapPin,
  Megaphone,
  Package,
  Paperclip,
  Phone,
  Plane,
  ReceiptText,
  ScanLine,
  Shapes,
  ShoppingCart,
  Stamp,
  TrainFront,
  Utensils,
  Wallet,
  type LucideIcon,
} from 'lucide-react-native';

const BLUE = '#3F8CF4';
const GREEN = '#22A879';
const ORANGE = '#F08A24';
const VIOLET = '#8062E8';
const RED = '#E8605A';
const GREY = '#7D879C';

/** The pictures that the host holds. A name such as "ico_hotel" gets the first one whose words it contains. */
const PICTURES: [words: RegExp, drawing: LucideIcon, color: string][] = [
  [/scan/, ScanLine, BLUE],
  [/ocr_file/, FileText, VIOLET],
  [/ocr/, Camera, ORANGE],
  [/flight|plane|air/, Plane, BLUE],
  [/train(?!ing)|rail/, TrainFront, GREEN],
  [/hotel|stay|lodg/, BedDouble, VIOLET],
  [/taxi|car(?!d)|traffic|transport/, CarTaxiFront, ORANGE],
  [/fuel|mileage/, Fuel, GREEN],
  [/meal|food|dinner|entertain/, Utensils, RED],
  [/travel|trip/, BriefcaseBusiness, BLUE],
  [/phone|telecom/, Phone, GREEN],
  [/office|suppl/, Paperclip, VIOLET],
  [/gift/, Gift, RED],
  [/loan|advance|allowance|repay/, HandCoins, ORANGE],
  [/pay|bank|card|serial|transaction/, Wallet, GREEN],
  [/purchase|order/, ShoppingCart, ORANGE],
  [/contract|request|apply/, FilePen, VIOLET],
  [/budget|report|summary/, ChartPie, VIOLET],
  [/leave|calendar/, CalendarDays, GREEN],
  [/ledger|book|training/, BookOpen, BLUE],
  [/deliver/, Package, ORANGE],
  [/bulletin/, Megaphone, RED],
  [/map|check/, MapPin, RED],
  [/approv/, Stamp, GREEN],
  [/expense|invoice|receipt/, ReceiptText, ORANGE],
  [/basic|document|claim/, FileText, BLUE],
  [/more/, LayoutGrid, GREY],
];

/**
 * `ico_ocr_file` stops at the `ocr_file` row; if `/ocr/` stood above that, it would get the
 * camera. `card` passes the taxi row because of `car(?!d)` and ends at the wallet, and `training`
 * passes the train row in the same way and reaches the book. A name that fits no row gets grey
 * `Shapes`.
 */
export function pictureNamed(name: string): { Drawing: LucideIcon; color: string } {
  const [, Drawing = Shapes, color = GREY] = PICTURES.find(([words]) => words.test(name.toLowerCase())) ?? [];
  return { Drawing, color };
}
