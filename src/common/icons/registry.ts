/*
 * Gives each icon a name and ties it to a drawing and, where wanted, to a default tone. The
 * drawings come from lucide, imported one module per icon, or from the project's own assets; both
 * kinds are typed as components that take SVG props, so a caller can draw either in the same way.
 * `Icons` is checked against `IconEntry` yet keeps its literal keys, and `IconName` is derived
 * from those keys, so the names and their type cannot drift apart. Importing `Icons` loads all
 * these drawings, while a type import of the names is erased and loads none.
 */
import Archive from 'lucide-react-native/icons/archive';
import ArrowDownUp from 'lucide-react-native/icons/arrow-down-up';
import BadgeCheck from 'lucide-react-native/icons/badge-check';
import BadgeMinus from 'lucide-react-native/icons/badge-minus';
import BadgeX from 'lucide-react-native/icons/badge-x';
import Ban from 'lucide-react-native/icons/ban';
import Banknote from 'lucide-react-native/icons/banknote';
import BellRing from 'lucide-react-native/icons/bell-ring';
import Blocks from 'lucide-react-native/icons/blocks';
import BotMessageSquare from 'lucide-react-native/icons/bot-message-square';
import Building from 'lucide-react-native/icons/building';
import CalendarDays from 'lucide-react-native/icons/calendar-days';
import Camera from 'lucide-react-native/icons/camera';
import CarTaxiFront from 'lucide-react-native/icons/car-taxi-front';
import ChartPie from 'lucide-react-native/icons/chart-pie';
import Check from 'lucide-react-native/icons/check';
import ChevronDown from 'lucide-react-native/icons/chevron-down';
import ChevronLeft from 'lucide-react-native/icons/chevron-left';
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import ChevronUp from 'lucide-react-native/icons/chevron-up';
import ChevronsDown from 'lucide-react-native/icons/chevrons-down';
import ChevronsLeft from 'lucide-react-native/icons/chevrons-left';
import ChevronsRight from 'lucide-react-native/icons/chevrons-right';
import ChevronsUp from 'lucide-react-native/icons/chevrons-up';
import Circle from 'lucide-react-native/icons/circle';
import CircleAlert from 'lucide-react-native/icons/circle-alert';
import CircleCheck from 'lucide-react-native/icons/circle-check';
import CircleMinus from 'lucide-react-native/icons/circle-minus';
import CirclePlus from 'lucide-react-native/icons/circle-plus';
import CircleSlash from 'lucide-react-native/icons/circle-slash';
import CircleUserRound from 'lucide-react-native/icons/circle-user-round';
import CircleX from 'lucide-react-native/icons/circle-x';
import Clock from 'lucide-react-native/icons/clock';
import CloudAlert from 'lucide-react-native/icons/cloud-alert';
import Coins from 'lucide-react-native/icons/coins';
import Copy from 'lucide-react-native/icons/copy';
import Download from 'lucide-react-native/icons/download';
import Ellipsis from 'lucide-react-native/icons/ellipsis';
import FileChartColumn from 'lucide-react-native/icons/file-chart-column';
import FileText from 'lucide-react-native/icons/file-text';
import FileX from 'lucide-react-native/icons/file-x';
import Files from 'lucide-react-native/icons/files';
import Forward from 'lucide-react-native/icons/forward';
import Funnel from 'lucide-react-native/icons/funnel';
import Handshake from 'lucide-react-native/icons/handshake';
import Headset from 'lucide-react-native/icons/headset';
import History from 'lucide-react-native/icons/history';
import Hotel from 'lucide-react-native/icons/hotel';
import House from 'lucide-react-native/icons/house';
import Image from 'lucide-react-native/icons/image';
import ImageOff from 'lucide-react-native/icons/image-off';
import Info from 'lucide-react-native/icons/info';
import Keyboard from 'lucide-react-native/icons/keyboard';
import Landmark from 'lucide-react-native/icons/landmark';
import Languages from 'lucide-react-native/icons/languages';
import Layers from 'lucide-react-native/icons/layers';
import LayoutGrid from 'lucide-react-native/icons/layout-grid';
import LayoutList from 'lucide-react-native/icons/layout-list';
import Link from 'lucide-react-native/icons/link';
import ListChecks from 'lucide-react-native/icons/list-checks';
import LocateFixed from 'lucide-react-native/icons/locate-fixed';
import LogOut from 'lucide-react-native/icons/log-out';
import MailCheck from 'lucide-react-native/icons/mail-check';
import Megaphone from 'lucide-react-native/icons/megaphone';
import MessageCirclePlus from 'lucide-react-native/icons/message-circle-plus';
import MessageCircleQuestionMark from 'lucide-react-native/icons/message-circle-question-mark';
import MessageCircleReply from 'lucide-react-native/icons/message-circle-reply';
import MessageSquareHeart from 'lucide-react-native/icons/message-square-heart';
import MessageSquareText from 'lucide-react-native/icons/message-square-text';
import Mic from 'lucide-react-native/icons/mic';
import OctagonAlert from 'lucide-react-native/icons/octagon-alert';
import PackageOpen from 'lucide-react-native/icons/package-open';
import Paperclip from 'lucide-react-native/icons/paperclip';
import Pencil from 'lucide-react-native/icons/pencil';
import PencilLine from 'lucide-react-native/icons/pencil-line';
import Percent from 'lucide-react-native/icons/percent';
import PiggyBank from 'lucide-react-native/icons/piggy-bank';
import Plane from 'lucide-react-native/icons/plane';
import Plus from 'lucide-react-native/icons/plus';
import Receipt from 'lucide-react-native/icons/receipt';
import ReceiptText from 'lucide-react-native/icons/receipt-text';
import Reply from 'lucide-react-native/icons/reply';
import RotateCcw from 'lucide-react-native/icons/rotate-ccw';
import ScanBarcode from 'lucide-react-native/icons/scan-barcode';
import ScanLine from 'lucide-react-native/icons/scan-line';
import Search from 'lucide-react-native/icons/search';
import Settings from 'lucide-react-native/icons/settings';
import Share2 from 'lucide-react-native/icons/share-2';
import ShieldAlert from 'lucide-react-native/icons/shield-alert';
import ShieldCheck from 'lucide-react-native/icons/shield-check';
import Sigma from 'lucide-react-native/icons/sigma';
import SlidersHorizontal from 'lucide-react-native/icons/sliders-horizontal';
import Square from 'lucide-react-native/icons/square';
import SquarePen from 'lucide-react-native/icons/square-pen';
import Stamp from 'lucide-react-native/icons/stamp';
import Star from 'lucide-react-native/icons/star';
import TrainFront from 'lucide-react-native/icons/train-front';
import Trash from 'lucide-react-native/icons/trash';
import TreePalm from 'lucide-react-native/icons/tree-palm';
import TriangleAlert from 'lucide-react-native/icons/triangle-alert';
import Undo2 from 'lucide-react-native/icons/undo-2';
import Unlink from 'lucide-react-native/icons/unlink';
import UserRound from 'lucide-react-native/icons/user-round';
import UserRoundCheck from 'lucide-react-native/icons/user-round-check';
import UserRoundCog from 'lucide-react-native/icons/user-round-cog';
import UserRoundPen from 'lucide-react-native/icons/user-round-pen';
import UserRoundPlus from 'lucide-react-native/icons/user-round-plus';
import Utensils from 'lucide-react-native/icons/utensils';
import Wallet from 'lucide-react-native/icons/wallet';
import X from 'lucide-react-native/icons/x';
import type { ComponentType } from 'react';
import type { SvgProps } from 'react-native-svg';
import { Banner, PlainBanner } from '../../../assets/images/banners';
import { EmptyReceipts, EmptyTray } from '../../../assets/images/emptyStates';
import { CrossedDisc, MinusDisc, TickedBox, TickedDisc } from '../../../assets/images/solidMarks';

/** The colour an icon takes when its caller names none; without a tone it takes that of the text around it. */
export type IconTone = 'theme' | 'faint' | 'success' | 'warning' | 'danger';

/**
 * An entry is plain data: it draws nothing and holds no colour value. Whoever renders an icon has
 * to turn the tone into a colour and apply `filled`, so a new field here has no effect until the
 * rendering code reads it. Only `glyph` is required, and the two optional fields are independent
 * of each other. `FrequentUse` and `SetFrequentUse` show what they are for: both use the same
 * star, but the first is filled with the warning tone and the second is a faint outline, so the
 * two states differ without a second drawing.
 */
export interface IconEntry {
  /**
   * Holds the component itself, not a rendered element, so one drawing can serve several names and
   * each use can pass its own size and colour. `Plus`, for example, stands behind `ActionAdd`,
   * `SectionActionAdd` and `BottomActionAdd`. To change the picture for one name, point that entry
   * at another component; editing a shared drawing in the assets changes every name that uses it,
   * as `MinusDisc` does for both `ActionRemove` and `SelectAllPending`. A replacement must accept
   * the SVG props, or the check at the end of the table rejects it.
   */
  glyph: ComponentType<SvgProps>;
  /**
   * Leaving this out is a choice and not a gap. `ArrowRight` and `ArrowRightGray` share one
   * chevron: the first has no tone and blends with the text beside it, the second stays faint
   * wherever it is placed, unless the caller names a colour. Giving a tone to an entry that had
   * none therefore changes its look in each place that relied on the surrounding text. The tone
   * can also carry the meaning where the drawing is the same: `CrossedDisc` is faint as
   * `SearchBarClear` but danger as `WorkflowRejected`.
   */
  tone?: IconTone;
  /** The outline is filled with its own colour. */
  filled?: boolean;
}

/**
 * The closing `satisfies` checks each entry and still keeps the exact keys; an annotation as
 * `Record<string, IconEntry>` would widen `IconName` to any string, and a misspelt name would
 * compile. The price is that each entry keeps its own narrow type, so an entry without a tone has
 * no `tone` property at all: code that looks up an arbitrary name should assign the result to an
 * `IconEntry` before it reads the optional fields. Names that share a drawing stay separate on
 * purpose of use, so one can change without the others. The `BottomAction` names carry no tone,
 * while the `SectionAction` and `SectionHeader` names all take the theme's.
 */
export const Icons = {
  // General
  AiIconPelPel: { glyph: BotMessageSquare, tone: 'theme' },
  AttachmentFailedDownload: { glyph: CloudAlert, tone: 'faint' },
  FileAttachment: { glyph: FileText, tone: 'theme' },
  NoImageAttachment: { glyph: ImageOff, tone: 'faint' },
  NoFileAttachment: { glyph: FileX, tone: 'faint' },
  HeaderShow: { glyph: ChevronsDown },
  HeaderDismiss: { glyph: ChevronsUp },
  ActionRemove: { glyph: MinusDisc, tone: 'danger' },
  ActionAdd: { glyph: Plus, tone: 'theme' },
  CheckOn: { glyph: TickedBox, tone: 'theme' },
  CheckOff: { glyph: Square, tone: 'faint' },
  ArrowRight: { glyph: ChevronRight },
  ArrowRightGray: { glyph: ChevronRight, tone: 'faint' },
  NavigationBack: { glyph: ChevronLeft },
  DateArrowLeft: { glyph: ChevronLeft },
  DateArrowLeftDouble: { glyph: ChevronsLeft },
  DateArrowRight: { glyph: ChevronRight },
  DateArrowRightDouble: { glyph: ChevronsRight },
  DateClear: { glyph: CrossedDisc, tone: 'faint' },
  PickerSelected: { glyph: Check, tone: 'theme' },
  RuleResultWarnIcon: { glyph: TriangleAlert, tone: 'warning' },
  RuleResultExpIcon: { glyph: OctagonAlert, tone: 'danger' },
  RuleReusltInfo: { glyph: Info, tone: 'theme' },
  RuleReusltDescription: { glyph: MessageSquareText },
  ExtraInfo: { glyph: Info, tone: 'faint' },
  ImageCount: { glyph: Image },
  FileCount: { glyph: Paperclip },
  ArrowExpand: { glyph: ChevronDown },
  ArrowCollapse: { glyph: ChevronUp },
  ActionCamera: { glyph: Camera, tone: 'theme' },
  ActionClose: { glyph: X },
  ItemSelectDisable: { glyph: CircleSlash, tone: 'faint' },
  ItemSelected: { glyph: TickedDisc, tone: 'theme' },
  ItemDeselected: { glyph: Circle, tone: 'faint' },
  GroupSelected: { glyph: TickedBox, tone: 'theme' },
  GroupDeselected: { glyph: Square, tone: 'faint' },
  CheckboxMark: { glyph: Check, tone: 'theme' },
  AllDeselected: { glyph: Circle, tone: 'faint' },
  SelectAllPending: { glyph: MinusDisc, tone: 'theme' },
  NoData: { glyph: EmptyTray, tone: 'theme' },
  ExpenseNoData: { glyph: EmptyReceipts, tone: 'theme' },
  CopyClaim: { glyph: Copy },
  TransSerial: { glyph: Landmark, tone: 'theme' },
  SearchBar: { glyph: Search, tone: 'faint' },
  Filter: { glyph: Funnel },
  HomePageIcon: { glyph: House },
  AsrIcon: { glyph: Mic },
  AuthCompanyIcon: { glyph: Building },
  DefaultBanner: { glyph: Banner, tone: 'theme' },
  DefaultBannerFallback: { glyph: PlainBanner, tone: 'theme' },
  AboutMeIcon: { glyph: UserRound },
  DefaultAvatar: { glyph: CircleUserRound, tone: 'faint' },
  CompanyBulletin: { glyph: Megaphone, tone: 'theme' },
  MoreApps: { glyph: LayoutGrid, tone: 'theme' },
  HomeExpense: { glyph: ReceiptText, tone: 'theme' },
  HomeApprove: { glyph: Stamp, tone: 'theme' },
  HomeDocument: { glyph: Files, tone: 'theme' },
  SettingIcon: { glyph: Settings },
  FilterSettingIcon: { glyph: SlidersHorizontal },
  SortIcon: { glyph: ArrowDownUp },
  Camera: { glyph: Camera },
  MePoint: { glyph: Coins, tone: 'theme' },
  MeCredit: { glyph: ShieldCheck, tone: 'theme' },
  MeBulletin: { glyph: Megaphone, tone: 'theme' },
  MeExpense: { glyph: ChartPie, tone: 'theme' },
  MeFeedback: { glyph: MessageSquareHeart, tone: 'theme' },
  MeService: { glyph: Headset, tone: 'theme' },
  MeWechatPay: { glyph: Wallet, tone: 'theme' },
  MeThirdSLW: { glyph: Blocks, tone: 'theme' },
  MeDelegation: { glyph: Handshake, tone: 'theme' },
  MeActAsDelegate: { glyph: UserRoundCheck, tone: 'theme' },
  MeExitDelegation: { glyph: LogOut, tone: 'theme' },
  MeAccount: { glyph: UserRoundCog, tone: 'theme' },
  ExpenseForward: { glyph: Forward },
  ExpenseGroup: { glyph: Layers },
  ExpenseRefund: { glyph: Undo2 },
  WorkflowExpand: { glyph: ChevronDown },
  WorkflowCollapse: { glyph: ChevronUp },
  ApproveViewBudget: { glyph: ChartPie },
  ApproveViewHistory: { glyph: History },
  ApproveViewReport: { glyph: FileChartColumn },
  ApproveViewMore: { glyph: Ellipsis },
  ApproverReminder: { glyph: BellRing, tone: 'theme' },
  SearchBarClear: { glyph: CrossedDisc, tone: 'faint' },
  EditAccount: { glyph: SquarePen },
  ReceiptVerified: { glyph: BadgeCheck, tone: 'success' },
  ReceiptCancellation: { glyph: Ban, tone: 'danger' },
  ReceiptRedReversal: { glyph: BadgeMinus, tone: 'danger' },
  ReceiptFlightDetail: { glyph: Plane },
  LineDelete: { glyph: Trash },
  BlackList: { glyph: ShieldAlert, tone: 'danger' },
  DeliveryBackground: { glyph: PlainBanner, tone: 'theme' },
  FilterReset: { glyph: RotateCcw },
  FilterConfirm: { glyph: Check },
  CheckboxFrame: { glyph: Square, tone: 'faint' },
  DeliveryManual: { glyph: Keyboard, tone: 'theme' },
  DeliveryScan: { glyph: ScanBarcode, tone: 'theme' },
  DeliveryFloatScan: { glyph: ScanLine, tone: 'theme' },
  DeliveryNoData: { glyph: PackageOpen, tone: 'faint' },
  DeliverRemove: { glyph: CircleMinus, tone: 'danger' },
  ShortcutsEdit: { glyph: PencilLine },
  FrequentUse: { glyph: Star, tone: 'warning', filled: true },
  SetFrequentUse: { glyph: Star, tone: 'faint' },
  SwitchLanguage: { glyph: Languages },
  UpdateHistory: { glyph: History },
  Locate: { glyph: LocateFixed, tone: 'theme' },
  IconFlight: { glyph: Plane, tone: 'theme' },
  IconHotel: { glyph: Hotel, tone: 'theme' },
  IconMeal: { glyph: Utensils, tone: 'theme' },
  IconTrain: { glyph: TrainFront, tone: 'theme' },
  IconTaxi: { glyph: CarTaxiFront, tone: 'theme' },
  AiPassTag: { glyph: BadgeCheck, tone: 'success' },
  AiRejectTag: { glyph: BadgeX, tone: 'danger' },

  // Order sources
  OrderHotel: { glyph: Hotel, tone: 'theme' },
  OrderFlight: { glyph: Plane, tone: 'theme' },
  OrderTrain: { glyph: TrainFront, tone: 'theme' },
  OrderTaxi: { glyph: CarTaxiFront, tone: 'theme' },
  OrderMeal: { glyph: Utensils, tone: 'theme' },
  OrderDefault: { glyph: Receipt, tone: 'theme' },

  // Approval route
  WorkflowPassed: { glyph: TickedDisc, tone: 'success' },
  WorkflowPending: { glyph: Clock, tone: 'theme' },
  WorkflowRejected: { glyph: CrossedDisc, tone: 'danger' },
  WorkflowErrorCode: { glyph: CircleAlert, tone: 'danger' },
  WorkflowQuery: { glyph: MessageCircleQuestionMark, tone: 'theme' },
  WorkflowAnswerer: { glyph: MessageCircleReply, tone: 'theme' },
  WorkflowAnswererBadge: { glyph: Reply, tone: 'theme' },
  WorkflowAddApprover: { glyph: UserRoundPlus, tone: 'theme' },
  WorkflowAddQuery: { glyph: MessageCirclePlus, tone: 'theme' },
  WorkflowAddAnswerer: { glyph: CirclePlus, tone: 'theme' },
  WorkflowRemove: { glyph: CircleMinus, tone: 'danger' },
  WorkflowEditApprover: { glyph: UserRoundPen, tone: 'theme' },

  // Line modules
  BudgetLineIcon: { glyph: PiggyBank },
  CalendarIcon: { glyph: CalendarDays },
  LeaveIcon: { glyph: TreePalm },
  LineModuleDefaultIcon: { glyph: LayoutList },
  LineGroupPress: { glyph: ChevronRight, tone: 'faint' },

  // Section actions
  SectionActionAdd: { glyph: Plus, tone: 'theme' },
  SectionActionEdit: { glyph: Pencil, tone: 'theme' },
  SectionActionHide: { glyph: ChevronUp, tone: 'theme' },
  SectionActionImport: { glyph: Download, tone: 'theme' },
  SectionActionScan: { glyph: ScanLine, tone: 'theme' },
  SectionActionShow: { glyph: ChevronDown, tone: 'theme' },
  SectionHeaderAmountToRatio: { glyph: Percent, tone: 'theme' },
  SectionHeaderBatchEdit: { glyph: ListChecks, tone: 'theme' },
  SectionHeaderDefault: { glyph: LayoutList, tone: 'theme' },
  SectionHeaderRatioToAmount: { glyph: Banknote, tone: 'theme' },
  SectionHeaderSummary: { glyph: Sigma, tone: 'theme' },

  // Bottom actions
  BottomActionAdd: { glyph: Plus },
  BottomActionEdit: { glyph: Pencil },
  BottomActionImport: { glyph: Download },
  BottomActionScan: { glyph: ScanLine },
  BottomActionMore: { glyph: Ellipsis },
  BottomActionShare: { glyph: Share2 },
  BottomActionConfirmCopied: { glyph: MailCheck },
  BottomActionWithdraw: { glyph: Undo2 },
  BottomActionAnswer: { glyph: MessageCircleReply },
  BottomActionClaimClose: { glyph: Archive },
  BottomActionClaimLink: { glyph: Link },
  BottomActionClaimUnlink: { glyph: Unlink },
  BottomActionDefault: { glyph: LayoutGrid },
  BottomActionDelete: { glyph: Trash },
  BottomActionReject: { glyph: CircleX },
  BottomActionApprove: { glyph: CircleCheck },
  BottomActionComment: { glyph: MessageSquareText },
} satisfies Record<string, IconEntry>;

/**
 * The union of the table's keys, so a new entry is accepted as a name at once, and removing or
 * renaming one makes each typed use of the old name fail to compile. Case counts: 'ArrowRight' is
 * a member and 'arrowRight' is not. The type exists only at compile time, so a name that arrives
 * as ordinary text, such as one from a server, has to be compared with the table's own keys before
 * it is treated as an `IconName`. A bare lookup is not enough for that, because `Icons` is an
 * ordinary object and 'toString' would find an inherited function.
 */
export type IconName = keyof typeof Icons;
