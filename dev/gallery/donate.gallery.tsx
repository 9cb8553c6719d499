export { DonateDetail as default } from '@/features/discover/screens/donateDetail/DonateDetail'
