/** Texts that belong to no other topic. A key added here is added to the other four languages too. */
export const own = {
  'NotBuilt.title': 'Not available yet',
  'NotBuilt.message': 'This part of the app has not been built yet.',
  'List.failed': "Couldn't load the list",
  'List.retry': 'Try again',
  'UserInterface.TallyCraftDesk': 'Expense Settings',
  'UserInterface.OrderMain': 'Order Settings',
  'VatReceiptDetail.trips.title': 'Flight Details',
  'Header.settings': 'Settings',
  'Header.switchCompany': 'Switch company',
  'Header.voiceAssistant': 'Voice assistant',
  'Assistant.open': 'AI assistant',
};
